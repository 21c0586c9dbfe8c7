/** What the phone asks for, to keep its own copy of the questions. */
import type { SQL } from 'drizzle-orm'
import { and, eq, gt, lte } from 'drizzle-orm'
import { Exam } from '@/api'
import type { Call } from '../../http/answer'
import { answer } from '../../http/answer'
import { DAY } from '../../time'
import { ownQuestions } from './tables'

/** The phone asks on while a reply holds 20 or more; larger pages bring it a large bank in a few requests. */
const PAGE = 250

const questionsOf = ({ user, db }: Call, ...conditions: SQL[]) =>
  db.select().from(ownQuestions).where(and(eq(ownQuestions.userId, user.uid), ...conditions)).orderBy(ownQuestions.id)

answer(Exam.LIST_QUESTIONS, ({ startId }, call) => questionsOf(call, gt(ownQuestions.id, startId)).limit(PAGE).all())

/**
 * The time is the phone's own, wherever it is: a day more than asked for covers every time zone,
 * and a question that comes again does no harm.
 */
answer(Exam.REFRESH_QUESTIONS, ({ endId, refreshTime }, call) => {
  const since = refreshTime ? Date.parse(refreshTime) - DAY : 0
  return questionsOf(call, lte(ownQuestions.id, endId), gt(ownQuestions.changeTime, since)).all()
})
