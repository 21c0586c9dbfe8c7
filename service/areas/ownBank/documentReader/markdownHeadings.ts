/** Tells which numbers in the headings of a Markdown text begin questions: "### 1. 甲". */
import { pattern } from './pattern'
import { ANSWER, ASKING, LABEL_TYPE, SHORT_ANSWER } from './words'

/** The beginning of "简述要约。", but not of a type, such as "简述题" or "论述（20分）". */
const ASKING_WORDS = pattern`[\s*]*${ASKING}(?![题（]|$)`

/** The lines below a question up to its first option or its answer, but not up to the heading "## 参考答案". */
const OPTION_OR_ANSWER = pattern`
  (\n(?![#* ]*\d).*){0,3}?\n(?!#.*答案$)[^\w一-龥\n]{0,9}(A [．、：）]|${ANSWER}|答：)`

/** The text of a line that is clearly a question, not a point of an answer. */
const QUESTION = pattern`${ASKING_WORDS}|.*(？|__|（ *(${SHORT_ANSWER} *)?）|${OPTION_OR_ANSWER})`

/** The number in a heading above a section: "## 2. 判断题", "## 3. 参考答案". */
const SECTION_NUMBER = new RegExp(pattern`
  ^#{1,6}\ \d{1,3}[．、](?!\d) (?=${LABEL_TYPE}题.*\n[#* ]*\d{1,3}[．、]|${ANSWER}.{0,3}$)`, 'gm')

/** A numbered heading above several questions: "### 1. 消防安全" or "### 1.1 消防安全" above "1. 甲？". A heading that asks has its own answer below it. */
const CHAPTER = new RegExp(pattern`
  ^#{1,6}\ \d{1,3}[．、](\d{1,2}\ |(?!\d))(?!${ASKING_WORDS}) (?<name>[^。？\n]{1,20})(?=\n[#* ]*1[．、]${QUESTION})`, 'gm')

/** A number at the beginning of a line, the marks of a heading in front of it, and the option or the answer below it. */
const NUMBERS = new RegExp(pattern`^(?<marks>#{1,6}\ )?\**(?<value>\d{1,3})[．、](?!\d).*(?<below>${OPTION_OR_ANSWER})?`, 'gm')

/** Whether numbers without "###" begin questions too. The points of an answer begin at 1 below a heading, and have neither options nor an answer. */
function areMixed(text: string): boolean {
  const numbers = Array.from(text.matchAll(NUMBERS), ({ groups }) => groups!)
  return numbers.some(({ marks, value, below }, at) => !marks && (!!below || !at || (value !== '1' && !!numbers[at - 1].marks)))
}

/**
 * Headings above several questions lose their number. "### 2. 甲" becomes "第2题：甲", so that it differs from the numbers of a list below it.
 * All numbers stay if a title begins with a digit, because "1.2024年" looks like "1.1 甲".
 */
export function withPlainHeadings(text: string): string {
  const plain = text.replace(SECTION_NUMBER, '').replace(CHAPTER, '【$<name>】')
  const [marks] = plain.match(/^#+(?= \d)/m) ?? [] // smaller headings belong to the answers
  if (!marks || areMixed(plain) || new RegExp(`^${marks} \\d{1,3}[.．、]\\d`, 'm').test(plain)) return plain

  return plain.replace(new RegExp(`^${marks} (\\d{1,3})[.．、]\\s?`, 'gm'), '第$1题：')
}
