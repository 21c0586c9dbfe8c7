/** The questions in an uploaded document. */
import { MOST_QUESTIONS } from '@/api/ownBank'
import type { DraftQuestion } from '@/api/question'
import { QuestionType } from '@/api/question'
import type { DocumentContent } from '../../documents/contentOf'
import { readApart } from '../../documents/readApart'
import { textQuestions } from './documentReader'
import { tableQuestions } from './tableQuestions'

/** Only the beginning of a longer text is read. */
const MOST_CHARACTERS = 1000 * MOST_QUESTIONS

const isQuestion = ({ option, strAnswerList }: DraftQuestion) => !!(option ?? strAnswerList)

/** None if a part of the text is missing, unless it already has too many. */
function questionsInText(text: string): DraftQuestion[] {
  const questions = textQuestions(text.slice(0, MOST_CHARACTERS), MOST_QUESTIONS)
  const isWhole = text.length <= MOST_CHARACTERS
  return questions.length > MOST_QUESTIONS || (isWhole && questions.some(isQuestion)) ? questions : []
}

/** Without options there is nothing to tick, so its answer is typed. */
const asAnswerable = (question: DraftQuestion) => isQuestion(question) ? question : { ...question, questionType: QuestionType.shortAnswer }

const isAnswered = ({ strAnswerList }: DraftQuestion) => !!strAnswerList
const wordsOf = ({ title, option }: DraftQuestion) => JSON.stringify([title, option])

/** Some lists of answers ask everything again. */
function withoutRepeats(questions: DraftQuestion[]): DraftQuestion[] {
  const answered = new Set(questions.filter(isAnswered).map(wordsOf))
  return questions.filter(question => isAnswered(question) || !answered.has(wordsOf(question)))
}

/** Of a sheet that was pasted into a text. */
const copiedCells = (text: string) => text.split('\n').map(line => line.trimEnd().split('\t'))

/** None for a document that can't be read whole, or in which nothing has options or an answer. */
export function questionsIn({ text, sheets = [copiedCells(text)] }: DocumentContent): DraftQuestion[] {
  const inTables = sheets.flatMap(tableQuestions)
  const inText = questionsInText(text)
  const areInTables = inTables.length > 0 && inTables.length >= inText.filter(isAnswered).length
  return withoutRepeats(areInTables ? inTables : inText).map(asAnswerable)
}

const READER = new URL('questionReader.ts', import.meta.url)

export const documentQuestions = async (bytes: Buffer, place?: string) => await readApart<DraftQuestion[]>(READER, bytes, place) ?? []
