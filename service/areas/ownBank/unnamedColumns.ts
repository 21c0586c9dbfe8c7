/** Names the columns of a sheet without names. */
import { OPTION_LETTERS } from '@/api/readQuestions'
import { isHeading } from './documentReader/lines'
import { beginsOptions, cutOptions } from './documentReader/options'
import { ONLY_ANSWERS } from './documentReader/shortAnswers'
import { QUESTION } from './documentReader/words'
import { lengthAt, textsAt } from './tableColumns'

const COLUMNS = ['题目', '答案', '解析', ...OPTION_LETTERS]

const isRow = (cells: string[]) => cells.filter(Boolean).length > 1

export const isMost = (rows: string[][], is: (cells: string[]) => boolean) => 2 * rows.filter(is).length > rows.length

/** Whether a column only has the numbers or the points of the questions: "1, 2, 3 …" or "2, 2, 2 …". In a few rows, options can look so too. */
function isCounter(at: number, rows: string[][]): boolean {
  const [first, second, ...others] = textsAt(at, rows).map(Number)
  return others.length > 2 && others.every((number, row) => number === second + (row + 1) * (second - first))
}

const isLabel = (text: string) => /^(?:[\w-]*\d)?$/.test(text) || ONLY_ANSWERS.test(text) || isHeading(text)

/** A row in the order of `COLUMNS`. The answer is the last cell that looks like one, or the only cell behind the title. */
function inOrder(title: string, behind: string[], isAnswer: RegExp): string[] {
  const answer = behind.findLastIndex(text => isAnswer.test(text))
  if (answer >= 0) return [title, behind[answer], behind[answer + 1] ?? '', ...behind.slice(0, answer)]

  const [only = '', another] = behind.filter(Boolean)
  return another || beginsOptions(only) ? [title, '', '', ...behind] : [title, only]
}

/** Whether a row in the order of `COLUMNS` is a question with its answer. A single option without signs is none: "谁？", "甲", "5". */
const isQuestion = ([title, answer, , ...options]: string[]) => QUESTION.test(title) && !!answer && !QUESTION.test(answer)
  && (options.filter(Boolean).length !== 1 || /\S[@|#;；\n]\S/.test(options.join('')))

/** Whether a row in the order of `COLUMNS` has several options. A short title is probably the name of a person or a subject. */
function haveOptions(rows: string[][]): boolean {
  const [,,, first = '', another] = rows.find(([, answer, , ...options]) => answer && options.some(Boolean)) ?? []
  return another ? lengthAt(0, rows) > lengthAt(3, rows) && !ONLY_ANSWERS.test(first) : cutOptions(first).options.length > 1
}

/** Names the columns if the rows have a title, at least two options and the letters of the answer, or if most rows ask something and answer it. */
export function withNames(written: string[][]): string[][] {
  const numbered = written.filter(isRow)
  if (2 * numbered.length <= written.filter(cells => cells.some(Boolean)).length) return [] // a text with a few tabs

  const counters = numbered[0].map((_, at) => isCounter(at, numbered))
  const sheet = written.map(cells => cells.filter((_, at) => !counters[at]))
  const rows = sheet.filter(isRow)
  const title = rows[0]?.findIndex((_, at) => !textsAt(at, rows).every(isLabel)) ?? -1 // behind numbers, types and answers
  if (title < 0 || rows.some(cells => beginsOptions(cells[title] ?? ''))) return [] // "A.一\tB.二" is a line of a text

  const ask = isMost(rows, cells => QUESTION.test(cells[title]))
  const haveLetters = rows.some(cells => cells.slice(title + 1).some(text => ONLY_ANSWERS.test(text))) // then the numbers are points
  const isAnswer = ask && !haveLetters ? /^[1-9]$/ : ONLY_ANSWERS
  const ordered = sheet.slice(sheet.indexOf(rows[0])).map(cells => inOrder(cells[title] ?? '', cells.slice(title + 1), isAnswer))
  return isMost(ordered, isQuestion) || haveOptions(ordered) ? [COLUMNS, ...ordered] : []
}
