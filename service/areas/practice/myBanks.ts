/** The user's banks: the ones that the user has bought, and the exams that the user follows. */
import { and, desc, eq, inArray, max } from 'drizzle-orm'
import { Exam } from '@/api'
import type { BoughtBank } from '@/api/bank'
import { classById, classesIn } from '../../content/catalogue'
import { questionsOf } from '../../content/pool'
import { majorFor } from '../../content/schools'
import type { Call } from '../../http/answer'
import { answer } from '../../http/answer'
import { dateTime, timeText } from '../../time'
import { followedExams } from '../bank/tables'
import { answers } from '../paper/tables'
import { orders, rights } from '../purchase/tables'

/** Each bought bank once, with the details of its last order. The one that expires last comes first. */
const boughtBanks = ({ user, db }: Call) => db
  .select({ id: rights.productId, until: max(rights.until).mapWith(Number), orderExt: orders.orderExt })
  .from(rights)
  .leftJoin(orders, eq(orders.orderId, rights.orderId))
  .where(and(eq(rights.uid, user.uid), eq(rights.kind, 'bank')))
  .groupBy(rights.productId)
  .orderBy(desc(max(rights.until)))
  .all()
  .flatMap(({ id, until, orderExt }): BoughtBank[] => {
    const bank = classById(id)
    if (!bank) return []

    const term = { isExpire: Number(until <= Date.now()), endTime: dateTime(until) }
    return [{ id, tclassId: id, tclassName: bank.name, tclassPath: bank.classPath, ...term, orderExt: { ...majorFor(id), ...orderExt } }]
  })

answer(Exam.ALL_AREA_LIST, (_, call) => boughtBanks(call))
answer(Exam.ALL_AUTH_LIST, (_, call) => boughtBanks(call).filter(({ id }) => questionsOf(id, { onlyPremium: true }).length > 0))

function lastPractice(examId: number, { user, db }: Call) {
  const last = db.select().from(answers)
    .where(and(eq(answers.uid, user.uid), inArray(answers.tclassId, classesIn(examId).map(({ id }) => id))))
    .orderBy(desc(answers.addTime))
    .limit(1)
    .get()
  return last && { testClass: last.tclassId, testTime: timeText(last.addTime).replace(' ', 'T') }
}

/** The exams that the user follows: first the pinned ones, then the latest. */
answer(Exam.GET_ATTEND_EXAM_LIST, (_, call) => call.db.select().from(followedExams)
  .where(eq(followedExams.uid, call.user.uid))
  .orderBy(desc(followedExams.isTop), desc(followedExams.id))
  .all()
  .map(({ id, examId, isTop }) =>
    ({ id, tclassId: examId, tclassName: classById(examId)?.name ?? '', isTop: Number(isTop), ...lastPractice(examId, call) })))
