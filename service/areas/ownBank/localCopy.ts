/** Sends the user's own questions to the phone, which keeps a copy of them. */
import type { SQL } from 'drizzle-orm'
import { and, eq, gt, lte } from 'drizzle-orm'
import { Exam } from '@/api'
import type { Call } from '../../http/answer'
import { answer } from '../../http/answer'
import { DAY } from '../../time'
import { deletedQuestions, ownQuestions } from './tables'

/** The phone asks for more while a reply has 20 questions or more. With large pages, a large bank needs only a few requests. */
const PAGE = 250

const questionsOf = ({ user, db }: Call, ...conditions: SQL[]) =>
  db.select().from(ownQuestions).where(and(eq(ownQuestions.userId, user.uid), ...conditions)).orderBy(ownQuestions.id)

answer(Exam.LIST_QUESTIONS, ({ startId }, call) => questionsOf(call, gt(ownQuestions.id, startId)).limit(PAGE).all())

/**
 * `refreshTime` is the phone's local time in an unknown time zone, so the service looks back one day more. Questions that
 * arrive twice do no harm. A deleted question is sent without a bank, so that the phone no longer finds it.
 */
answer(Exam.REFRESH_QUESTIONS, ({ endId, refreshTime }, call) => {
  const since = refreshTime ? Date.parse(refreshTime) - DAY : 0
  const deleted = call.db.select({ id: deletedQuestions.id, userId: deletedQuestions.userId }).from(deletedQuestions)
    .where(and(eq(deletedQuestions.userId, call.user.uid), gt(deletedQuestions.changeTime, since)))
    .all()
  return [
    ...questionsOf(call, lte(ownQuestions.id, endId), gt(ownQuestions.changeTime, since)).all(),
    ...deleted.map(question => ({ ...question, userUploadId: 0 })),
  ]
})
