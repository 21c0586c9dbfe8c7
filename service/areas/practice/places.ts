/** Where a practice goes on: behind the question at which it was left, or behind its last answer if that is newer. */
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

/** A paper has its questions by type, not in the order of the bank. */
function furthestOf(last: LoggedAnswer, given: LoggedAnswer[]) {
  const together = last.testId ? given.filter(({ testId }) => testId === last.testId) : [last]
  return Math.max(...together.map(({ questionId }) => questionId))
}

/** Gives the place of each topic of a practice, from the latest answers on that topic. */
export function placesIn(scope: AnswerScope, db: Db) {
  const kept = new Map(db.select().from(places).where(placesOf(scope)).all().map(place => [place.topic, place]))

  return (given: LoggedAnswer[], topic = 0): number | undefined => {
    const [place, last] = [kept.get(topic), given.at(-1)]
    return last && last.addTime > (place?.addTime ?? 0) ? furthestOf(last, given) : place?.questionId
  }
}

/** The answers count no more, and the practice begins at its first question. */
export function startAfresh(scope: AnswerScope, db: Db) {
  clearAnswers(scope, db)
  db.delete(places).where(placesOf(scope)).run()
}
