/** Where the questions of a test come from: the pool, or a bank of the user's own. Both give the same record. */
import type { PaperQuestion, RightAnswer } from '@/api/question'
import { BLANK_END, hasBlanks } from '@/api/question'
import { pointPath, questionById } from '../../content/pool'
import type { Question } from '../../content/types'
import type { Db } from '../../database/connection'
import type { Somebody } from '../account/tables'
import { optionNumOf, stemOf } from '../question/forms'

/** Somebody's own questions in the order of their ids. The `subjectId` of each is its bank's id, and its `pointId` 0. */
type OwnQuestions = (which: { bankId: number } | { ids: number[] }, person: Somebody, db: Db) => Question[]

let supplier: OwnQuestions = () => []

/** The area of the own banks says how they are read. */
export const supplyOwnQuestions = (read: OwnQuestions) => supplier = read

export const ownQuestionsOf: OwnQuestions = (...asked) => supplier(...asked)

type BankName = (bankId: number, person: Somebody, db: Db) => string | undefined

let namer: BankName = () => undefined

/** And what their banks are called; one that has been deleted, or is somebody else's, has no name. */
export const supplyOwnBankNames = (read: BankName) => namer = read

export const ownBankName: BankName = (...asked) => namer(...asked)

/** By id. A question that its owner has deleted is missing. */
export function findQuestions(ids: number[], from: Somebody & { isOwn: boolean }, db: Db): Map<number, Question> {
  const found = from.isOwn ? ownQuestionsOf({ ids }, from, db) : ids.flatMap(id => questionById(id) ?? [])
  return new Map(found.map(question => [question.id, question]))
}

/** Whether a question is of somebody's own bank. */
export const isOwnQuestion = ({ pointId }: Question) => pointId === 0

function rightAnswerOf({ optionGroups, answers }: Question): RightAnswer {
  if (optionGroups.length > 1) return { groupAnswerList: answers.map(letters => [...letters]) }
  return { strAnswerList: optionGroups.length ? [...answers.join('')] : answers }
}

export const pointNamesOf = ({ pointId }: Question) => pointPath(pointId).slice(-1).map(({ name }) => name)

/** A user's answer as it travels: the blanks of a question stand in one text. */
export const myAnswerOf = ({ type }: Question, answer: string[]) =>
  hasBlanks(type) && answer.length ? [answer.join(BLANK_END)] : answer

/** What is asked. */
export const taskOf = (question: Question): PaperQuestion => ({
  questionType: question.type,
  stem: stemOf(question),
  optionNum: optionNumOf(question),
  materialContext: question.material,
})

/** What a user may see once the answer is no secret any more. */
export const solutionOf = (question: Question) => ({
  answer: rightAnswerOf(question),
  analysis: question.analysis,
  lorenameList: pointNamesOf(question),
  dbExt: question.commentary,
  videoId: question.videoId,
})
