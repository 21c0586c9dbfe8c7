/** The log of all answers. All figures are calculated from this log. */
import type { SQL } from 'drizzle-orm'
import { and, eq, inArray, max, sql } from 'drizzle-orm'
import type { QuestionType } from '@/api/question'
import { isWritten } from '@/api/question'
import type { Question } from '../../content/types'
import type { Db } from '../../database/connection'
import type { Somebody } from '../account/tables'
import type { Verdict } from './marking'
import { answerAfter, verdictOn } from './marking'
import type { LoggedAnswer } from './tables'
import { answers } from './tables'
import { correctMistake, countRightAnswer, enterWrongBook } from './wrongBook'

interface GivenAnswer extends Partial<Pick<LoggedAnswer, 'testId' | 'addTime'>> {
  question: Question
  /** In the form that `readAnswer` returns. */
  answer: string[]
  testType: number
  /** The user's own verdict on a written answer. Without it, the service marks the answer. */
  verdict?: Verdict
}

/**
 * Stores an answer, and updates the wrong-question book. An attempt has one row for
 * each question, so a later verdict replaces the earlier one.
 */
export function logAnswer({ question, answer, verdict = verdictOn(question, answer), ...occasion }: GivenAnswer, person: Somebody, db: Db) {
  const { id: questionId, subjectId: tclassId, type: questionType, pointId } = question
  db.insert(answers).values({ uid: person.uid, tclassId, questionId, questionType, pointId, answer, ...verdict, ...occasion })
    .onConflictDoUpdate({ target: [answers.testId, answers.questionId], set: verdict })
    .run()

  if (verdict.isRight) countRightAnswer(question, person, db)
  if (verdict.isRight === false) enterWrongBook(question, answer, person, db, occasion.addTime)
  return verdict
}

/**
 * Marks the old answers again after the owner of a question has changed it. The wrong-question book changes only with the
 * verdict on the latest answer. Letters stay as they are if the question now asks for a text, and texts if it now has options.
 */
export function followChange(before: Question, question: Question, person: Somebody, db: Db) {
  const given = db.select().from(answers)
    .where(and(eq(answers.uid, person.uid), eq(answers.tclassId, question.subjectId), eq(answers.questionId, question.id)))
    .orderBy(answers.id)
    .all()
  for (const [at, { id, questionType, answer: old, isRight, score, addTime }] of given.entries()) {
    if (isWritten(questionType as QuestionType) !== isWritten(question.type)) continue

    const answer = isWritten(question.type) ? old : answerAfter(before, question, old)
    const verdict = answer.some(Boolean) ? verdictOn(question, answer) : { isRight, score }
    db.update(answers).set({ answer, questionType: question.type, ...verdict }).where(eq(answers.id, id)).run()
    if (at < given.length - 1) continue

    if (verdict.isRight === false && isRight !== false) enterWrongBook(question, answer, person, db, addTime)
    else correctMistake(question, old, verdict.isRight === false ? answer : undefined, person, db)
  }
}

/** Selects answers of a person: those in one subject or own bank. The optional fields select only some of them. */
export interface AnswerScope extends Somebody {
  tclassId: number
  /** The kinds of practice in which the answers were given. */
  testTypes?: number[]
  questionType?: number
  /** The knowledge point of the questions. Points below it are included. */
  pointId?: number
  questionIds?: number[]
}

/** The condition for these answers, for other queries on `answers`. */
export const answersIn = ({ uid, tclassId, testTypes, questionType, pointId, questionIds }: AnswerScope): SQL | undefined => and(
  eq(answers.uid, uid),
  eq(answers.tclassId, tclassId),
  eq(answers.isCleared, false),
  testTypes && inArray(answers.testType, testTypes),
  questionType === undefined ? undefined : eq(answers.questionType, questionType),
  pointId ? sql`${answers.pointId} like ${`${pointId}%`}` : undefined,
  questionIds && inArray(answers.questionId, questionIds),
)

/** The last answer to each question, the most recent at the end. */
export function latestAnswers(scope: AnswerScope, db: Db): LoggedAnswer[] {
  const latest = db.select({ id: max(answers.id) }).from(answers).where(answersIn(scope)).groupBy(answers.questionId)
  return db.select().from(answers).where(inArray(answers.id, latest)).orderBy(answers.id).all()
}

/** Counts answers. `rightRate` is the share of right answers among the marked ones, in whole percent, rounded down. */
export function figuresOf(given: Pick<LoggedAnswer, 'isRight'>[]) {
  const right = given.filter(({ isRight }) => isRight).length
  const wrong = given.filter(({ isRight }) => isRight === false).length
  return { count: given.length, right, wrong, rightRate: right && Math.floor(100 * right / (right + wrong)) }
}

/** The days on which the user has answered, as "2026-05-01", the earliest first. */
export function studyDays(scope: AnswerScope, db: Db): string[] {
  const day = sql<string>`date(${answers.addTime} / 1000, 'unixepoch', 'localtime')`
  return db.selectDistinct({ day }).from(answers).where(answersIn(scope)).orderBy(day).all().map(row => row.day)
}

/** Lets the user start again: all figures ignore these answers. Reports and the wrong-question book stay as they are. */
export const clearAnswers = (scope: AnswerScope, db: Db) => void db.update(answers).set({ isCleared: true }).where(answersIn(scope)).run()
