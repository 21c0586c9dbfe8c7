/** Brings a document as people have it into the form in which questions are read, as the staff of an import would type it. */
import { ANALYSIS, ANSWER, cutBefore, joinWords, plainLines } from '@/api/readQuestions'
import { areSeveral, withSingleEntries } from './answerEntries'
import { withAnswers } from './answerList'
import { partsOf } from './documentParts'
import { CHAPTER, KIND_BEFORE_NUMBER, LABEL, SECTION_HEADING } from './headings'
import { VERDICT, withBlanks, withPlainVerdict } from './plainAnswers'
import { withPlainOptions } from './plainOptions'
import { withSharedParts } from './sharedParts'
import { cutFromOptions, cutFromStem, FIRST_OPTION, haveStemAnswers, LONGEST_QUESTION } from './stemAnswers'

const WIDE_SIGNS = /[０-９Ａ-Ｉａ-ｉ]{1,4}(?=\s?[.．、)）:：题])/g
/** Those of "01." and "001、". */
const LEADING_ZEROS = /^[^\S\n]?0+(?=[1-9]\d*[.．、)）])/gm
/** Such as "第 1 页 共 9 页", "- 1 -" and "1 / 9". */
const PAGE_NUMBER = /^[^\S\n]*(?:第[^\S\n]?\d+[^\S\n]?页.{0,20}|[-—–][^\S\n]?\d+[^\S\n]?[-—–]|\d+ \/ \d+)$/gm
/** The bracket of "（ √ ）1. 甲" belongs behind its words. */
const BRACKET_BEFORE_NUMBER = new RegExp(`^[^\\S\\n]*([(（][^\\S\\n]*(?:[A-I]+|${VERDICT})?[^\\S\\n]*[)）])[^\\S\\n]*([1-9]\\d*[.．、](?!\\d).*)$`, 'gm')

const PLAIN_MARKERS: [RegExp, string][] = [
  [KIND_BEFORE_NUMBER, ''],
  [/[(（]\s?正确(?:答案|选项)\s?[)）]/g, ' √'],
  [/^(对|正确) √\n(错误?)$/gm, '$1\n$2\n答案：$1'],
  [/^(对|正确)\n(错误?) √$/gm, '$1\n$2\n答案：$2'],
  [/(?<=^|\s)(?:[您你我]|考生|学员|用户)的?(?:答案|作答|选择)[^\S\n]?[:：](?:(?!(?:正确|参考|标准)答案).)+/gm, ''], // what a practice site tells of a try
  [/[(（][^\S\n]*(?:正确|参考)?答案[:：]([^()（）\n]{1,20})[)）]/g, '\n答案：$1\n'],
  [/^[^\S\n]*(?:(?:correct|right)[^\S\n])?(?:answer|key)[^\S\n]*[:：]/gim, '答案：'],
  [/[【[](?:正确|参考|标准)?答\s?案(?:[及与和、]解析)?[】\]][:：]?/g, '答案：'],
  [/(?<=^|\s)(?:本题)?(?:正确|参考|标准)?答[^\S\n]*案(?:[及与和、]解析(?=[:：]))?(?:[^\S\n]*[为是选])?[^\S\n]*(?:[:：]|(?=[(（]?[A-I√✓✔×✗✘]|(?:[对错]|正确|错误)$))/gm, '答案：'],
  [/[【[](?:答案|试题)?解\s?析[】\]][:：]?/g, '解析：'],
  [/^[^\S\n]*(?:参考|试题|名师)?解[^\S\n]*析[^\S\n]*[:：]/gm, '解析：'],
]

/** Such as "根据下列材料，回答3～5题。" */
const MATERIAL = /^(?!.{0,40}(?:以上|上述))[^\S\n]*(?:根据|阅读|结合).{0,40}(?:回答|完成)第?[^\S\n]?([1-9]\d*[^\S\n]?[-~～—–－至][^\S\n]?[1-9]\d*)[^\S\n]?小?题.{0,9}$/gm

/** How questions are numbered. A document keeps to one way: whatever else is numbered are lists in its questions. */
const NUMBERS = [
  /^[^\S\n]*([1-9]\d*)[.．、|]/gm,
  /^[^\S\n]*第\s?([1-9]\d*)\s?题[.．、:：]?/gm,
  /^[^\S\n]*[(（]([1-9]\d*)[)）][.．、]?/gm,
  /^[^\S\n]*([1-9]\d*)(?:\s?[)）]|\s[.．、])/gm,
]

function numbersIn(text: string): RegExp {
  const places = NUMBERS.map(way => text.search(way))
  return NUMBERS[places.indexOf(Math.min(...places.filter(at => at >= 0)))] ?? NUMBERS[0]
}

/** The list of answers may have its own way, or both. */
function withPlainNumbers(lines: string[], asked = ''): string {
  const text = lines.join('\n').replace(CHAPTER, '')
  return [numbersIn(text), numbersIn(asked)].reduce((plain, way) => way === NUMBERS[0] ? plain : plain.replace(way, '$1. '), text)
}

const FIRST_NUMBER = /^[^\S\n]*(?:\d|(问[:：]))/m

/** "问：" begins a question where nothing is numbered before it. */
function withNumbersForAsked(text: string): string {
  let asked = 0
  return text.match(FIRST_NUMBER)?.[1] ? text.replace(/^[^\S\n]*问[:：]/gm, () => `${++asked}.`) : text
}

/** Without a marker, as in "故选B。" at the end. */
const CHOSEN = /\n[^\S\n]*(?:故|因此|所以)?(?:本题)?应?选[:：]?(?=[A-I]{1,9}[。.]?\s*$)/

const ANSWER_OR_ANALYSIS = new RegExp(`${ANSWER.source}|${ANALYSIS.source}`)

/** What follows are the options, or where they stand before it, what is said of each. */
const ANSWER_BEFORE_OPTIONS = /^(答案：[^\S\n]*[A-I][A-I,，、 ]*\n)\s*(?=[(（]?A[)）.．、:：])/
const OPTIONS = /(?<![A-Z])A[)）.．、:：][^]*(?<![A-Z])B[)）.．、:：]/

const ANSWER_LINE = /^答案：[^\S\n]*(.+)/
const WORDS = /^答案：\s*[^\s解]/
const NAMES_OPTIONS = /^答案：[^\S\n]*[(（]?[A-I]+(?![A-Z\u4E00-\u9FFF])/i

/** The explanation stands behind the answer, also behind an empty one. */
function arranged(question: string, hasStemAnswers: boolean): string {
  if (question.length > LONGEST_QUESTION) return question

  const whole = joinWords(question)
  const [written, rest] = cutBefore(ANSWER.test(whole) ? whole : whole.replace(CHOSEN, '\n答案：'), ANSWER_OR_ANALYSIS)
  const [early, earlyAnswer] = rest.match(ANSWER_BEFORE_OPTIONS) ?? []
  if (early) {
    const options = rest.slice(early.length)
    return arranged(OPTIONS.test(written) ? `${written}${earlyAnswer}解析：${options}` : `${written}${options}\n${earlyAnswer}`, hasStemAnswers)
  }

  const [analysis, answer] = rest.search(ANSWER) === 0 ? ['', rest] : cutBefore(rest, /^答案\d*：/m)
  if (areSeveral(answer.match(ANSWER_LINE)?.[1] ?? '')) return `${written}\n答案：\n${analysis}`

  const [plain, ticked] = cutFromOptions(withPlainOptions(written, WORDS.test(answer) && !NAMES_OPTIONS.test(answer)))
  const hasOptions = FIRST_OPTION.test(plain)
  const marked = hasOptions ? answer || ticked : withBlanks(plain, answer)
  const [words, given] = marked || (hasOptions && !hasStemAnswers) ? [plain, marked] : cutFromStem(plain)
  return given || analysis ? withPlainVerdict(`${words}\n${given || '答案：'}\n${analysis}`) : words
}

/** No question goes on behind it. */
export const SECTION_BREAK = '\f'

/** Letters that are no markers are followed by a `WORD_JOINER`. */
export function inFixedForm(text: string): string {
  const lines = withNumbersForAsked(plainLines(text)).replaceAll(SECTION_BREAK, '\n').replace(WIDE_SIGNS, signs => signs.normalize('NFKC')).replace(PAGE_NUMBER, '').replace(LEADING_ZEROS, '')
    .replace(BRACKET_BEFORE_NUMBER, '$2$1').replace(MATERIAL, '（$1题共用材料）')
  const marked = PLAIN_MARKERS.reduce((whole, marker) => whole.replace(...marker), lines)
  const questions = partsOf(withSingleEntries(marked.replace(LABEL, '$&\n')))
    .map(({ questions, answers }) => withAnswers(withSharedParts(withPlainNumbers(questions)), withPlainNumbers(answers, questions.join('\n'))))
    .join(`\n${SECTION_BREAK}\n`)
    .replace(SECTION_HEADING, SECTION_BREAK)
    .split(/^(?=[^\S\n]*[1-9]\d*[.．、|])|(?=\f)/m)
  const hasStemAnswers = haveStemAnswers(questions)
  return questions.map(question => arranged(question, hasStemAnswers)).join('')
}
