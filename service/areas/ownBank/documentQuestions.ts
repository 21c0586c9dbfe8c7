/** The questions in an uploaded document. */
import { MOST_QUESTIONS } from '@/api/ownBank'
import type { DraftQuestion } from '@/api/question'
import type { DocumentContent } from '../../documents/contentOf'
import { readApart } from '../../documents/readApart'
import { textQuestions } from './documentReader'
import { tableQuestions } from './tableQuestions'

/** Only the beginning of a longer text is read. */
const MOST_CHARACTERS = 1000 * MOST_QUESTIONS

/** Returns no questions for a text that is too long to read whole, unless its beginning already has too many. */
function questionsInText(text: string): DraftQuestion[] {
  const questions = textQuestions(text.slice(0, MOST_CHARACTERS), MOST_QUESTIONS)
  const isWhole = text.length <= MOST_CHARACTERS
  return questions.length > MOST_QUESTIONS || isWhole ? questions : []
}

const isAnswered = ({ strAnswerList }: DraftQuestion) => !!strAnswerList
const wordsOf = ({ title, option }: DraftQuestion) => JSON.stringify([title, option])

/** Removes unanswered questions that come again with an answer, because some lists of answers repeat the questions. */
function withoutRepeats(questions: DraftQuestion[]): DraftQuestion[] {
  const answered = new Set(questions.filter(isAnswered).map(wordsOf))
  return questions.filter(question => isAnswered(question) || !answered.has(wordsOf(question)))
}

/** Cells with several lines are copied in quotation marks. */
const QUOTED_CELL = /(?<=^|\t)"([^"]*)"(?=\t|$)/gm

/** The cells of a sheet that was copied into a text, or of a table in Markdown: "| 题目 | 答案 |". */
const copiedCells = (text: string) => text.replace(QUOTED_CELL, (_, cell) => cell.replaceAll('\n', '\v')).split('\n').filter(line => !/^[|\s:-]+$/.test(line))
  .map(line => (line.startsWith('|') ? line.slice(1).split('|').map(cell => cell.trim()) : line.trimEnd().split('\t')).map(cell => cell.replaceAll('\v', '\n')))

/** Returns the questions in the tables of the document, or those in its text if more of these have an answer. */
export function questionsIn({ text, sheets = [copiedCells(text)] }: DocumentContent): DraftQuestion[] {
  const inTables = sheets.flatMap(tableQuestions)
  const inText = questionsInText(text)
  const areInTables = inTables.length > 0 && inTables.length >= inText.filter(isAnswered).length
  return withoutRepeats(areInTables ? inTables : inText)
}

const READER = new URL('questionReader.ts', import.meta.url)

export const documentQuestions = async (bytes: Buffer, place?: string) => await readApart<DraftQuestion[]>(READER, bytes, place) ?? []
