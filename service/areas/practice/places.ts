/** Finds the question at which a practice continues: the one at which the user has left it, or the last answered one if that is newer. */
import { and, eq, inArray, sql } from 'drizzle-orm'
import type { Db } from '../../database/connection'
import type { AnswerScope } from '../paper/log'
import { clearAnswers } from '../paper/log'
import type { LoggedAnswer } from '../paper/tables'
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
 * The furthest question in the order of the bank among the answers of one attempt. The last
 * answer may be to an earlier question, since papers are sorted by type.
 */
function furthestOf(last: LoggedAnswer, given: LoggedAnswer[]) {
  const together = last.testId ? given.filter(({ testId }) => testId === last.testId) : [last]
  return Math.max(...together.map(({ questionId }) => questionId))
}

/** Returns a function that finds the question at which a topic continues. It takes the latest answers on that topic. */
export function placesIn(scope: AnswerScope, db: Db) {
  const kept = new Map(db.select().from(places).where(placesOf(scope)).all().map(place => [place.topic, place]))

  return (given: LoggedAnswer[], topic = 0): number | undefined => {
    const [place, last] = [kept.get(topic), given.at(-1)]
    return last && last.addTime > (place?.addTime ?? 0) ? furthestOf(last, given) : place?.questionId
  }
}

/** Lets the user start a practice again: the earlier answers no longer count, and the practice begins at its first question. */
export function startAfresh(scope: AnswerScope, db: Db) {
  clearAnswers(scope, db)
  db.delete(places).where(placesOf(scope)).run()
}
