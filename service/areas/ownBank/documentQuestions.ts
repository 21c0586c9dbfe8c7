/** The questions in an uploaded document. */
import { MOST_QUESTIONS } from '@/api/ownBank'
import type { DraftQuestion } from '@/api/question'
import { QuestionType } from '@/api/question'
import { readQuestions, WORD_JOINER } from '@/api/readQuestions'
import type { DocumentContent } from '../../documents/contentOf'
import { readApart } from '../../documents/readApart'
import { inFixedForm, SECTION_BREAK } from './fixedForm'
import { withLetterVerdicts } from './plainAnswers'
import { tableQuestions } from './tableQuestions'

/** No more is read of a text. */
const MOST_CHARACTERS = 1000 * MOST_QUESTIONS
const MOST_NUMBERS = 30 * MOST_QUESTIONS
const NUMBER = /[\d０-９][^\S\n]?[.．、|)）题]/g

const BEGINS_WITH_NUMBER = /^\s*[1-9]\d*[.．、|]/
const ANSWER_LINE = /^[^\S\n]*答案1?[:：]/gm
const FIRST_OPTION_LINE = /^[^\S\n]*A[.．、]/gm

const withoutJoiners = (question: DraftQuestion): DraftQuestion => JSON.parse(JSON.stringify(question).replaceAll(WORD_JOINER, ''))

const isQuestion = ({ option, strAnswerList }: DraftQuestion) => !!(option ?? strAnswerList)

/** Not so the "1.A 2.B" of a list of answers that stands before its questions. */
const asksSomething = ({ title, option }: DraftQuestion) => !!option || /[^\s\dA-I√×对错.．、,，;；]/.test(title)

function readablePart(text: string) {
  const beginning = text.slice(0, MOST_CHARACTERS)
  let numbers = 0
  for (const { index } of beginning.matchAll(NUMBER)) {
    if (++numbers > MOST_NUMBERS) return beginning.slice(0, index)
  }
  return beginning
}

/** Questions without numbers would end up in one; so do those of an old Word file, whose automatic numbers can't be read. */
function haveRunTogether(pieces: DraftQuestion[], text: string): boolean {
  const many = 2 * Math.max(pieces.length, 1)
  const count = (line: RegExp) => text.match(line)?.length ?? 0
  return count(ANSWER_LINE) >= many || count(FIRST_OPTION_LINE) > many // an explanation may list the options too
}

/** What stands before the first question is a heading. */
function sectionQuestions(text: string): DraftQuestion[] {
  const pieces = readQuestions(text, 2 * MOST_QUESTIONS)
  return pieces.length && !BEGINS_WITH_NUMBER.test(text) && !isQuestion(pieces[0]) ? pieces.slice(1) : pieces
}

function textQuestions(whole: string): DraftQuestion[] {
  const part = readablePart(whole)
  const text = inFixedForm(part)
  const pieces = withLetterVerdicts(text.split(SECTION_BREAK).flatMap(sectionQuestions).filter(asksSomething))
  if (pieces.length <= MOST_QUESTIONS && haveRunTogether(pieces, text)) return []
  if (part.length < whole.length) return pieces.length > MOST_QUESTIONS ? pieces : []

  return pieces.some(isQuestion) ? pieces : []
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
  const inTables = withLetterVerdicts(sheets.flatMap(tableQuestions))
  const inText = textQuestions(text)
  const areInTables = inTables.length > 0 && inTables.length >= inText.filter(isAnswered).length
  return withoutRepeats(areInTables ? inTables : inText).map(asAnswerable).map(withoutJoiners)
}

const READER = new URL('questionReader.ts', import.meta.url)

export const documentQuestions = async (bytes: Buffer, place?: string) => await readApart<DraftQuestion[]>(READER, bytes, place) ?? []
