/** The checks that were paid. The progress of a check is computed from the time of its payment. */
import type { SQL } from 'drizzle-orm'
import { and, desc, eq, gt, lte, sql } from 'drizzle-orm'
import { Lunwen } from '@/api'
import type { ThesisReportItem } from '@/api/lunwen'
import { CheckStatus } from '@/api/lunwen'
import { addresses } from '../../../addresses'
import { checkOf } from '../../../content/thesis'
import type { Db } from '../../../database/connection'
import { pageOf } from '../../../database/paging'
import { answer, beforeAnswers } from '../../../http/answer'
import { dateTime, DAY, HOUR } from '../../../time'
import { sendSms } from '../../account/smsCodes'
import { people } from '../../account/tables'
import { orders } from '../../purchase/tables'
import { theses } from '../tables'

/** Times in ms for which a check waits after its payment, and then runs. The queue is simulated. */
const [WAITS, RUNS] = [5_000, 10_000]
const REPORT_LASTS = 7 * DAY

function progressOf(payTime: number) {
  const doneTime = payTime + WAITS + RUNS
  const now = Date.now()
  if (now >= doneTime) return { checkStatus: CheckStatus.complete, doneTime, timeLeft: Math.max(0, doneTime + REPORT_LASTS - now) }

  return { checkStatus: now < payTime + WAITS ? CheckStatus.waiting : CheckStatus.checking, doneTime, timeLeft: 0 }
}

/** Paid checks without their texts, the newest first. `timeLeft` is the time in ms for which the report can still be opened. */
export function paidChecks(where: SQL, db: Db) {
  const { id, orderId, title, author, versionId, similarity, reportKey } = theses
  const { amount, addTime, payTime } = orders
  return db.select({ id, orderId, title, author, versionId, similarity, reportKey, amount, addTime, payTime })
    .from(theses)
    .innerJoin(orders, eq(orders.orderId, orderId))
    .where(and(where, eq(orders.status, 'PAYED')))
    .orderBy(desc(id))
    .all()
    .map(row => ({ ...row, ...checkOf(row.versionId)!, ...progressOf(row.payTime!) }))
}

export type PaidCheck = ReturnType<typeof paidChecks>[number]

/** Sends a text message to users who have asked for one. It says nothing about the thesis, since users can enter any phone number. */
beforeAnswers((db) => {
  const done = db.select({ id: theses.id, phone: theses.noticePhone }).from(theses)
    .innerJoin(orders, eq(orders.orderId, theses.orderId))
    .where(and(gt(theses.noticePhone, ''), lte(orders.payTime, Date.now() - WAITS - RUNS)))
    .all()
  for (const { id, phone } of done) {
    db.update(theses).set({ noticePhone: '' }).where(eq(theses.id, id)).run()
    sendSms(phone, '您的论文查重已完成，请在7天内到“我的报告”查看。')
  }
})

function inWords(time: number) {
  const hours = Math.ceil(time / HOUR)
  const [days, rest] = [Math.floor(hours / 24), hours % 24]
  return `${days ? `${days}天` : ''}${rest ? `${rest}小时` : ''}`
}

const shown = (check: PaidCheck, origin: string): ThesisReportItem => ({
  id: check.id,
  title: check.title,
  orderId: check.orderId,
  checkStatus: check.checkStatus,
  createTime: dateTime(check.addTime),
  platformName: check.platform.name,
  orderPrice: check.amount,
  similarityRate: check.checkStatus === CheckStatus.complete ? check.similarity : undefined,
  countDown: inWords(check.timeLeft),
  localReportUrl: check.timeLeft ? `${addresses(origin).thesisCheck}/report/${check.reportKey}` : '',
})

answer(Lunwen.GET_MY_REPROT, ({ pageNum, pageSize, checkStatus }, { user, db, envelope, origin }) => {
  const all = paidChecks(eq(theses.uid, user.uid), db)
  const having = (status: number) => all.filter(check => check.checkStatus === status)
  const counts = Object.entries(CheckStatus).map(([name, status]) => [name, String(having(status).length)])
  envelope.extraInfoMap = { total: String(all.length), ...Object.fromEntries(counts) }

  const wanted = checkStatus === undefined ? all : having(Number(checkStatus))
  return pageOf(wanted.map(check => shown(check, origin)), pageNum, pageSize)
})

answer(Lunwen.ADD_DOWNLOAD_COUNT, ({ reportId }, { user, db }) => {
  db.update(theses).set({ downloads: sql`${theses.downloads} + 1` }).where(and(eq(theses.id, Number(reportId)), eq(theses.uid, user.uid))).run()
})

/** The last buyers, with only the first letter of their names. */
answer(Lunwen.GET_USER_LIST, (_, { db }) => {
  const last = db.select({ userName: people.userName }).from(theses)
    .innerJoin(orders, eq(orders.orderId, theses.orderId))
    .innerJoin(people, eq(people.uid, theses.uid))
    .where(eq(orders.status, 'PAYED'))
    .orderBy(desc(theses.id))
    .limit(20)
    .all()
  return [...new Set(last.map(({ userName }) => `${userName[0]}***`))]
})
