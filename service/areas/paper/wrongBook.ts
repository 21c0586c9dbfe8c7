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

/** A question stands in the book once; each wrong answer begins the count of right ones anew. */
export function enterWrongBook(question: Question, answer: string[], { uid }: Somebody, db: Db, addTime = Date.now()) {
  const { id: questionId, subjectId: tclassId, pointId } = question
  const latest = { answer, rightCount: 0, addTime }
  db.insert(wrongQuestions).values({ uid, tclassId, questionId, pointId, ...latest })
    .onConflictDoUpdate({ target: [wrongQuestions.uid, wrongQuestions.tclassId, wrongQuestions.questionId], set: latest })
    .run()
}

/** A right answer brings a question nearer to leaving the book; one of the user's own leaves at once. */
export function countRightAnswer(question: Question, person: Somebody, db: Db) {
  const { id, subjectId } = question
  const entry = and(eq(wrongQuestions.uid, person.uid), eq(wrongQuestions.tclassId, subjectId), eq(wrongQuestions.questionId, id))
  const { changes } = db.update(wrongQuestions).set({ rightCount: sql`${wrongQuestions.rightCount} + 1` }).where(entry).run()
  const rule = changes && (isOwnQuestion(question) ? 1 : removalRuleOf(person, db))
  if (rule) db.delete(wrongQuestions).where(and(entry, gte(wrongQuestions.rightCount, rule))).run()
}
