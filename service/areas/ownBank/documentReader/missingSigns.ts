/** Finds the numbers of questions and answers that have no sign behind them: "2谁？" becomes "2.谁？". */
import { numberOf } from './numbers'
import { isOption } from './options'
import { pattern } from './pattern'
import { entriesIn } from './shortAnswers'
import { ANSWER_MARK, LABEL_TYPE, QUESTION } from './words'

/** The number of a question with that of its chapter: "3-1 甲", "3.1 甲". */
const CHAPTER_NUMBER = pattern`^(?<chapter>[1-9]\d?)[-．]0?(?<question>[1-9]\d?)(\s+|(?=[一-龥]))`

/** 301 for "3-1 甲". */
function chapterNumberOf(line: string): number {
  const { chapter, question } = line.match(CHAPTER_NUMBER)?.groups ?? {}
  return 100 * Number(chapter) + Number(question)
}

/** Writes "3-1 甲？" as "301. 甲？", if the document has no other numbers. The answers then have the same numbers, and dates such as "5-1" stay. */
function withChapterNumbers(lines: string[]): string[] {
  const numbered = lines.filter(line => CHAPTER_NUMBER.test(line))
  const areInOrder = numbered.map(line => chapterNumberOf(line)).every((number, at, all) => number % 100 === 1 || number === all[at - 1] + 1)
  const areQuestions = numbered.length > 2 && areInOrder && numbered.some(line => QUESTION.test(line.replace(CHAPTER_NUMBER, '')))
  if (!areQuestions || lines.some(line => numberOf(line)?.isDecimal === false)) return lines

  return lines.map(line => line.replace(CHAPTER_NUMBER, `${chapterNumberOf(line)}. `))
}

/** A number without a sign, on its own line or in front of Chinese words. */
const BARE_NUMBER = pattern`^0?(?<value>[1-9]\d{0,3})(\s+(?=[^．、].{0,19}[一-龥]|[一-龥_]).*)?$`

/**
 * Numbers without a sign begin questions if each is the next one, or comes again, as in the answers. If the document has other
 * numbers in front of them, those on their own lines are the numbers of pages.
 */
function withBareNumbers(lines: string[]): string[] {
  const numbered = lines.filter(line => BARE_NUMBER.test(line))
  const bare = numbered.map(line => parseInt(line))
  const comesAgain = (number: number, at: number) => /\s/.test(numbered[at]) && bare.indexOf(number) < at
  const areInOrder = bare.every((number, at) => !at || number === 1 || number === bare[at - 1] + 1 || comesAgain(number, at))
  if (bare.length < 2 || !areInOrder) return lines

  const first = lines.find(line => BARE_NUMBER.test(line) || numberOf(line)?.isDecimal === false)!
  const arePages = !BARE_NUMBER.test(first)
  if (arePages) return lines.filter(line => !/^0?[1-9]\d{0,3}$/.test(line))

  let last = 0
  return lines.map((line) => {
    const isNext = [1, last + 1].includes(parseInt(line)) && /^\d+\s/.test(line) // "2 H2O"
    if (!isNext && !BARE_NUMBER.test(line)) return line
    last = parseInt(line)
    return line.replace(/^\d+/, '第$&题 ')
  })
}

const ANSWER_LINE = pattern`^(${ANSWER_MARK}|答：)`
const isOptionOrAnswer = (line = '') => isOption(line) || ANSWER_LINE.test(line)

/** A number in front of Chinese words, also behind a type: "[单选]2谁？". */
const UNSIGNED = pattern`^([【（]${LABEL_TYPE}题?[】）])?(?<value>[1-9]\d{0,3})(?=\s?(?![年月日]|个(?![人体]))[一-龥（【《“])`

const unsignedIn = (line = '') => Number(line.match(UNSIGNED)?.groups!.value)

/** Adds the sign that is missing in "2谁？" below question 1, if question 3 follows, if "1谁？" lacks it too, or if the line is clearly a question. */
function withMissingSigns(lines: string[]): string[] {
  const numbers = lines.map(line => entriesIn(line).at(-1)?.value ?? numberOf(line)?.value)
  let [last, isHabit] = [NaN, false]
  return lines.map((line, at) => {
    const value = numbers[at] || unsignedIn(line)
    const isMissing = !numbers[at] && value === last + 1 && !/[:：]$/.test(lines[at - 1] ?? '') // unlike "3米" below "答案："
    const next = isMissing ? numbers.slice(at + 1, at + 50).find(Boolean) : undefined
    const isFollowed = next! > value || unsignedIn(lines[at + 1]) === value + 1
    const lacksSign = isMissing && next !== value && (isFollowed || isHabit || QUESTION.test(line) || isOptionOrAnswer(lines[at + 1]))
    if (lacksSign || numbers[at]) [last, isHabit] = [value, lacksSign]
    return lacksSign ? line.replace(UNSIGNED, '$<value>.') : line
  })
}

export const withSigns = (lines: string[]) => withMissingSigns(withBareNumbers(withChapterNumbers(lines)))
