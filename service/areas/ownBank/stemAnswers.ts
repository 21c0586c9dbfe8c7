/** Answers in the words of their questions, as in "甲（ B ）". */
import { ANSWER, cutBefore, joinWords, WORD_JOINER } from '@/api/readQuestions'
import { withPlainOptions } from './plainOptions'

const CHOICE_IN_STEM = /(?:[(（【[]|(?<!_)_+)[^\S\n]*([A-I][A-I\s,，、\u2060]*)(?:[)）】\]]|_+)/g
const VERDICT_IN_STEM = /[(（][^\S\n]*([√✓✔×✗✘对错]|正确|错误)[^\S\n]*[)）][。.]?\s*$/g
const EMPTY_BRACKET = /[(（]\s*[)）]/
export const FIRST_OPTION = /(?<![A-Z])A、/

/** The words without their answer, and the answer. Of several brackets none is sure to hold it. */
export function cutFromStem(words: string): [string, string] {
  const [title, options] = cutBefore(words, FIRST_OPTION)
  const [found, another] = title.matchAll(options ? CHOICE_IN_STEM : VERDICT_IN_STEM)
  if (!found || another || (options && EMPTY_BRACKET.test(title))) return [words, '']

  const [written, answer] = found
  return [`${title.slice(0, found.index)}（ ）${title.slice(found.index + written.length)}${options}`, `答案：${answer.replaceAll(WORD_JOINER, '')}`]
}

const TICK = /(?:[(（]\s?√\s?[)）]|\s√)\s*$/

/** The same of options, one of which is ticked. */
export function cutFromOptions(words: string): [string, string] {
  const [title, ...options] = words.split(/(?=(?<![A-Z])[A-I]、)/)
  const letters = options.filter(option => TICK.test(option)).map(([letter]) => letter).join('')
  return [[title, ...options.map(option => option.replace(TICK, '\n'))].join(''), letters && `答案：${letters}`]
}

/** What is longer is no question, and not worth the time. */
export const LONGEST_QUESTION = 20_000

/** A single "维生素（A）" among many questions is no answer. */
export function haveStemAnswers(questions: string[]): boolean {
  const choices = questions.filter(({ length }) => length <= LONGEST_QUESTION)
    .map(question => withPlainOptions(cutBefore(joinWords(question), ANSWER)[0]))
    .filter(words => FIRST_OPTION.test(words))
  return 2 * choices.filter(words => cutFromStem(words)[1]).length >= choices.length
}
