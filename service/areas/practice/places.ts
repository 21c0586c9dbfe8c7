/** Finds the question at which a practice continues: the one at which the user has left it, or the last answered one if that is newer. */
import { and, desc, eq, inArray, sql } from 'drizzle-orm'
import type { Db } from '../../database/connection'
import type { AnswerScope } from '../paper/log'
import { answersIn, clearAnswers } from '../paper/log'
import type { LoggedAnswer } from '../paper/tables'
import { answers, papers, tests } from '../paper/tables'
import { places } from './tables'

const placesOf = ({ uid, tclassId, testTypes, questionType, pointId }: AnswerScope) => and(
  eq(places.uid, uid),
  eq(places.tclassId, tclassId),
  testTypes && inArray(places.testType, testTypes),
  questionType === undefined ? undefined : eq(places.topic, questionType),
  pointId ? sql`${places.topic} like ${`${pointId}%`}` : undefined,
)

export function keepPlace(place: Omit<typeof places.$inferInsert, 'id'>, db: Db) {
  const latest = { questionId: place.questionId, addTime: Date.now() }
  db.insert(places).values({ ...place, ...latest })
    .onConflictDoUpdate({ target: [places.uid, places.tclassId, places.testType, places.topic], set: latest })
    .run()
}

/**
 * Returns a function that finds the question at which a topic continues. It takes the latest answers on that topic.
 * An answer in a paper counts as old as the paper, so a repeated old paper doesn't change the place.
 */
export function placesIn(scope: AnswerScope, db: Db) {
  const kept = new Map(db.select().from(places).where(placesOf(scope)).all().map(place => [place.topic, place]))
  const time = sql<number>`max(coalesce(${papers.addTime}, ${answers.addTime}))`
  const answered = db.select({ questionId: answers.questionId, time }).from(answers)
    .leftJoin(tests, eq(tests.id, answers.testId))
    .leftJoin(papers, eq(papers.id, tests.paperId))
    .where(answersIn(scope))
    .groupBy(answers.questionId)
    .orderBy(desc(time), desc(answers.questionId))
    .all()

  return (given: LoggedAnswer[], topic = 0): number | undefined => {
    const ids = new Set(given.map(({ questionId }) => questionId))
    const [place, last] = [kept.get(topic), answered.find(({ questionId }) => ids.has(questionId))]
    return last && last.time > (place?.addTime ?? 0) ? last.questionId : place?.questionId
  }
}

/** Lets the user start a practice again: the earlier answers no longer count, and the practice begins at its first question. */
export function startAfresh(scope: AnswerScope, db: Db) {
  clearAnswers(scope, db)
  db.delete(places).where(placesOf(scope)).run()
}
