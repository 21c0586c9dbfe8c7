/** Finds the answers that a Word document writes in their own colour: below its questions, behind them or in their blanks. */
import { linesIn } from './documentReader/lines'
import { pattern } from './documentReader/pattern'
import { ONLY_ANSWERS } from './documentReader/shortAnswers'
import { COLOURED, underlined, WITHOUT_NUMBER, withoutMarks } from './documentReader/underlines'
import { ANSWER_MARK, OPTION } from './documentReader/words'

/** "1.什么是甲？" */
const NUMBERED = pattern`^\s{0,9}\d+[\s．、）]`
const NUMBERS = new RegExp(NUMBERED, 'gm')

/** A blank, or brackets that are empty or contain a short answer. */
const BLANK = pattern`[_＿]{2,}|（[A-I√×对错\s]*）`

const isOpen = (line: string) => NUMBERED.test(line) && !BLANK.test(line)

const MARK = pattern`^(${ANSWER_MARK}|[答解]：)`
/** What stands below a remark or a part of a question, but not below an answer. */
const MARK_OR_OPTION = pattern`${ANSWER_MARK}|[答解]：|${OPTION}|要求：|问题：|（1）`
const BEGINS_WITH_MARK = pattern`^\s*(${MARK_OR_OPTION})`
const OTHER_ANSWER = pattern`\n【?答`

/** Whether this may be a list of answers to several questions, or contains the next questions with their answers. */
const areSeveral = (answer: string, above: string) => OTHER_ANSWER.test(answer) || (/^\s*\d/.test(answer) && above.match(NUMBERS)?.length !== 1)

/** Whether lines without a mark answer the question above them. A short line can be a heading. */
function isAnswer(text: string, above: string): boolean {
  const [first] = text.split('\n', 1)
  const question = above.trimEnd().split('\n').at(-1)!
  return isOpen(question) && !question.includes('\uE002') && /^.{4,}(?:[。；]$|\n)/.test(text) && linesIn(first)[0].kind === 'text'
}

/** Puts "答：" in front of coloured lines that answer the question above them. The numbers in these lines begin no question. */
function asAnswer(coloured: string, above: string, below: string): string {
  const text = withoutMarks(coloured).trim()
  const answer = text.replace(MARK, '')
  if (!answer || areSeveral(answer, above) || (answer === text && (!isAnswer(text, above) || BEGINS_WITH_MARK.test(below)))) return coloured
  return `答：${WITHOUT_NUMBER}${answer.replace(/\n\s*(?=[\d(（A-I])/g, `$&${WITHOUT_NUMBER}`)}\n`
}

/** Lines with only coloured words. */
const COLOURED_LINES = /^((?:\uE002[^\uE000-\uE002\n]*\uE001\s*)+)$/m

/** Coloured words at the end of a question: "1.什么是甲？乙", "1+2=3". Remarks such as "（重点）" and pages such as "3-52" are no answers. */
const BEHIND_QUESTION = new RegExp(pattern`^(?<question> *\d+[ ．、）].*[？。=]) *\uE002(${ANSWER_MARK})?(?<answer>(?!（|\d+-)[^\uE000-\uE002\n]+)\uE001 *$(?!\n\s*(${MARK_OR_OPTION}))`, 'gm')

/** The coloured words of a numbered question without blanks can be its answers, like underlined ones. "√" at the end is read without marks. */
function withColouredBlanks(line: string): string {
  const mayBeFilled = isOpen(line)
  return line.replace(COLOURED, (found, words: string) => mayBeFilled && !(line.endsWith(found) && ONLY_ANSWERS.test(words)) ? underlined(words) : words)
}

export const withColouredAnswers = (text: string) => text.split(COLOURED_LINES)
  .map((part, at, all) => at % 2 ? asAnswer(part, all[at - 1], all[at + 1]) : part).join('')
  .replace(BEHIND_QUESTION, '$<question>\n答：$<answer>')
  .replace(/^.*\uE002.*$/gm, withColouredBlanks)
