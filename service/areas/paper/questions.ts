/** Finds the questions of a test in the pool, or in the user's own banks. Both have the same type. */
import type { PaperQuestion, RightAnswer } from '@/api/question'
import { BLANK_END, hasBlanks } from '@/api/question'
import { pointPath, questionById } from '../../content/pool'
import type { Question } from '../../content/types'
import type { Db } from '../../database/connection'
import type { Somebody } from '../account/tables'
import { optionNumOf, stemOf } from '../question/forms'

/** Reads a person's own questions, ordered by id. Their `subjectId` is the id of the own bank, and their `pointId` is 0. */
type OwnQuestions = (which: { bankId: number } | { ids: number[] }, person: Somebody, db: Db) => Question[]

let supplier: OwnQuestions = () => []

/** The area of own banks registers here how it reads the questions. */
export const supplyOwnQuestions = (read: OwnQuestions) => supplier = read

export const ownQuestionsOf: OwnQuestions = (...asked) => supplier(...asked)

type BankName = (bankId: number, person: Somebody, db: Db) => string | undefined

let namer: BankName = () => undefined

/** The area of own banks registers here how it finds the name of a bank. A deleted bank, or the bank of another person, has no name. */
export const supplyOwnBankNames = (read: BankName) => namer = read

export const ownBankName: BankName = (...asked) => namer(...asked)

/** Finds questions, by their ids. Questions that their owner has deleted are missing. */
export function findQuestions(ids: number[], from: Somebody & { isOwn: boolean }, db: Db): Map<number, Question> {
  const found = from.isOwn ? ownQuestionsOf({ ids }, from, db) : ids.flatMap(id => questionById(id) ?? [])
  return new Map(found.map(question => [question.id, question]))
}

export const isOwnQuestion = ({ pointId }: Question) => pointId === 0

function rightAnswerOf({ optionGroups, answers }: Question): RightAnswer {
  if (optionGroups.length > 1) return { groupAnswerList: answers.map(letters => [...letters]) }
  return { strAnswerList: optionGroups.length ? [...answers.join('')] : answers }
}

export const pointNamesOf = ({ pointId }: Question) => pointPath(pointId).slice(-1).map(({ name }) => name)

/** A user's answer as the app expects it. All blanks of a question are in one text. */
export const myAnswerOf = ({ type }: Question, answer: string[]) =>
  hasBlanks(type) && answer.length ? [answer.join(BLANK_END)] : answer

/** The question without its solution. */
export const taskOf = (question: Question): PaperQuestion => ({
  questionType: question.type,
  stem: stemOf(question),
  optionNum: optionNumOf(question),
  materialContext: question.material,
})

/** The solution of a question, for users who may see the answer. */
export const solutionOf = (question: Question) => ({
  answer: rightAnswerOf(question),
  analysis: question.analysis,
  lorenameList: pointNamesOf(question),
  dbExt: question.commentary,
  videoId: question.videoId,
})
