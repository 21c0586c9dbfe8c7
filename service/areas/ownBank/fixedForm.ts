/** Brings a document as people have it into the form in which questions are read, as the staff of an import would type it. */
import { ANALYSIS, ANSWER, cutBefore, joinWords, plainLines, WORD_JOINER } from '@/api/readQuestions'
import { partsOf, SECTION_HEADING, withAnswers, withSingleEntries } from './answerList'
import { withPlainOptions } from './plainOptions'
import { withSharedParts } from './sharedParts'

const WIDE_SIGNS = /[０-９Ａ-Ｉａ-ｉ]{1,4}(?=\s?[.．、)）:：题])/g
const CHAPTER = /^[^\S\n]*第[一二三四五六七八九十\d]+(?:章|节|单元|部分)[^。，：？\n]{0,40}$/gm
const PAGE_FOOTER = /^[^\S\n]*第[^\S\n]*\d+[^\S\n]*页.{0,20}$/gm
/** The bracket of "（ √ ）1. 甲" belongs behind its words. */
const BRACKET_BEFORE_NUMBER = /^[^\S\n]*([(（][^\S\n]*(?:[A-I]+|[√✓✔×✗✘对错]|正确|错误)?[^\S\n]*[)）])[^\S\n]*([1-9]\d*[.．、](?!\d).*)$/gm

const PLAIN_MARKERS: [RegExp, string][] = [
  [/(?:[您你我]|考生|学员|用户)的?(?:答案|作答|选择)[^\S\n]*[:：] ?\S{0,9}\s{1,9}(?=(?:正确|参考|标准)答案)/g, ''], // what a practice site tells of a try
  [/[(（][^\S\n]*(?:正确|参考)?答案[:：]([^()（）\n]{1,20})[)）]/g, '\n答案：$1\n'],
  [/^[^\S\n]*(?:(?:correct|right)[^\S\n])?(?:answer|key)[^\S\n]*[:：]/gim, '答案：'],
  [/[【[](?:正确|参考|标准)?答\s?案(?:[及与和、]解析)?[】\]][:：]?/g, '答案：'],
  [/(?<=^|\s)(?:本题)?(?:正确|参考|标准)?答[^\S\n]*案(?:[及与和、]解析(?=[:：]))?(?:[^\S\n]*[为是选])?[^\S\n]*(?:[:：]|(?=[A-I√✓✔×✗✘]|(?:[对错]|正确|错误)$))/gm, '答案：'],
  [/[【[](?:答案|试题)?解\s?析[】\]][:：]?/g, '解析：'],
  [/^[^\S\n]*解[^\S\n]*析[^\S\n]*[:：]/gm, '解析：'],
]

/** How questions are numbered. A document keeps to one way: whatever else is numbered are lists in its questions. */
const NUMBERS = [
  /^[^\S\n]*([1-9]\d*)[.．、|]/gm,
  /^[^\S\n]*第\s?([1-9]\d*)\s?题[.．、:：]?/gm,
  /^[^\S\n]*[(（]([1-9]\d*)[)）][.．、]?/gm,
  /^[^\S\n]*([1-9]\d*)(?:\s?[)）]|\s[.．、])/gm,
]

function withPlainNumbers(lines: string[]): string {
  const text = lines.join('\n')
  const places = NUMBERS.map(way => text.search(way))
  const used = places.indexOf(Math.min(...places.filter(at => at >= 0)))
  return used > 0 ? text.replace(NUMBERS[used], '$1. ') : text
}

const CHOICE_IN_STEM = /(?:[(（【[]|(?<!_)_+)[^\S\n]*([A-I][A-I\s,，、\u2060]*)(?:[)）】\]]|_+)/g
const VERDICT_IN_STEM = /[(（][^\S\n]*([√✓✔×✗✘对错]|正确|错误)[^\S\n]*[)）][。.]?\s*$/g

/** The words of "甲（ B ）" without their answer, and the answer. */
function cutFromStem(words: string): [string, string] {
  const [title, options] = cutBefore(words, /(?<![A-Z])A、/)
  const found = [...title.matchAll(options ? CHOICE_IN_STEM : VERDICT_IN_STEM)].at(-1)
  if (!found) return [words, '']

  const [written, answer] = found
  return [`${title.slice(0, found.index)}（ ）${title.slice(found.index + written.length)}${options}`, `答案：${answer.replaceAll(WORD_JOINER, '')}`]
}

const VERDICT = /答案：[^\S\n]*[(（]?(?:(正确|错误|对|错)|([√✓✔])|[×✗✘])[)）]?(?:[。.，,；;]+|(?=\s|解析|$))([^\n]*)/g

/** What is said behind a verdict explains it. */
export const withPlainVerdict = (answer: string) => answer.replace(VERDICT, (_, word: string | undefined, tick: string | undefined, rest: string) =>
  `答案：${word ?? (tick ? '对' : '错')}\n${/^\s*(解析|$)/.test(rest) ? '' : '解析：'}${rest}`)

const ANSWER_OR_ANALYSIS = new RegExp(`${ANSWER.source}|${ANALYSIS.source}`)

/** What follows are the options, or where they stand before it, what is said of each. */
const ANSWER_BEFORE_OPTIONS = /^(答案：[^\S\n]*[A-I][A-I,，、 ]*\n)\s*(?=[(（]?A[)）.．、:：])/
const OPTIONS = /(?<![A-Z])A[)）.．、:：][^]*(?<![A-Z])B[)）.．、:：]/

/** What is longer is no question, and not worth the time. */
const LONGEST_QUESTION = 20_000

/** The explanation stands behind the answer, also behind an empty one. */
function arranged(question: string): string {
  if (question.length > LONGEST_QUESTION) return question

  const [written, rest] = cutBefore(joinWords(question), ANSWER_OR_ANALYSIS)
  const [early, earlyAnswer] = rest.match(ANSWER_BEFORE_OPTIONS) ?? []
  if (early) {
    const options = rest.slice(early.length)
    return arranged(OPTIONS.test(written) ? `${written}${earlyAnswer}解析：${options}` : `${written}${options}\n${earlyAnswer}`)
  }

  const [analysis, answer] = rest.search(ANSWER) === 0 ? ['', rest] : cutBefore(rest, /^答案\d*：/m)
  const plain = withPlainOptions(written)
  const [words, given] = answer ? [plain, answer] : cutFromStem(plain)
  return given || analysis ? withPlainVerdict(`${words}\n${given || '答案：'}\n${analysis}`) : words
}

/** Letters that are no markers are followed by a `WORD_JOINER`. */
export function inFixedForm(text: string): string {
  const lines = plainLines(text).replace(WIDE_SIGNS, signs => signs.normalize('NFKC')).replace(CHAPTER, '').replace(PAGE_FOOTER, '')
    .replace(BRACKET_BEFORE_NUMBER, '$2$1')
  const marked = PLAIN_MARKERS.reduce((whole, marker) => whole.replace(...marker), lines)
  return partsOf(withSingleEntries(marked))
    .map(({ questions, answers }) => withAnswers(withSharedParts(withPlainNumbers(questions)), withPlainNumbers(answers)))
    .join('\n')
    .replace(SECTION_HEADING, '')
    .split(/^(?=[^\S\n]*[1-9]\d*[.．、|])/m)
    .map(arranged)
    .join('')
}
