import { and, eq, gte, sql } from 'drizzle-orm'
import type { Question } from '../../content/types'
import type { Db } from '../../database/connection'
import type { Somebody } from '../account/tables'
import { isOwnQuestion } from './questions'
import { wrongQuestions, wrongRules } from './tables'

export const removalRuleOf = ({ uid }: Somebody, db: Db) => db.select().from(wrongRules).where(eq(wrongRules.uid, uid)).get()?.rule ?? 0

export function wrongIdsOf(tclassId: number, { uid }: Somebody, db: Db): Set<number> {
  const inBook = and(eq(wrongQuestions.uid, uid), eq(wrongQuestions.tclassId, tclassId))
  return new Set(db.select({ id: wrongQuestions.questionId }).from(wrongQuestions).where(inBook).all().map(({ id }) => id))
}

const entryOf = ({ id, subjectId }: Question, { uid }: Somebody) =>
  and(eq(wrongQuestions.uid, uid), eq(wrongQuestions.tclassId, subjectId), eq(wrongQuestions.questionId, id))

/** Adds a question to the wrong-question book, or updates it there. The count of right answers starts again at 0. */
export function enterWrongBook(question: Question, answer: string[], { uid }: Somebody, db: Db, addTime = Date.now()) {
  const { id: questionId, subjectId: tclassId, pointId } = question
  const latest = { answer, rightCount: 0, addTime }
  db.insert(wrongQuestions).values({ uid, tclassId, questionId, pointId, ...latest })
    .onConflictDoUpdate({ target: [wrongQuestions.uid, wrongQuestions.tclassId, wrongQuestions.questionId], set: latest })
    .run()
}

/**
 * Counts a right answer for a question in the wrong-question book, and removes the
 * question when the user's rule is met. Own questions are removed at once.
 */
export function countRightAnswer(question: Question, person: Somebody, db: Db) {
  const entry = entryOf(question, person)
  const { changes } = db.update(wrongQuestions).set({ rightCount: sql`${wrongQuestions.rightCount} + 1` }).where(entry).run()
  const rule = changes && (isOwnQuestion(question) ? 1 : removalRuleOf(person, db))
  if (rule) db.delete(wrongQuestions).where(and(entry, gte(wrongQuestions.rightCount, rule))).run()
}

/** Updates the mistake `old` after its question has changed. Without a new answer, it was no mistake, and the question is removed. */
export function correctMistake(question: Question, old: string[], answer: string[] | undefined, person: Somebody, db: Db) {
  const mistake = and(entryOf(question, person), eq(wrongQuestions.answer, old)) // not if the user has left the question open since
  if (answer) db.update(wrongQuestions).set({ answer }).where(mistake).run()
  else db.delete(wrongQuestions).where(mistake).run()
}
