/** The referral programme: which users were referred by others, and the rebates for the courses that they buy. */
import { desc, eq } from 'drizzle-orm'
import { GAME } from '@/api'
import { maskPerson } from '@/api/masks'
import { toYuan } from '@/api/prices'
import type { Income } from '@/api/promotion'
import { REFERRAL } from '@/api/promotion'
import { REFERRAL_TERMS } from '../../content/promotions'
import type { Db } from '../../database/connection'
import { pageFrom } from '../../database/paging'
import { answer, refuse } from '../../http/answer'
import { dateTime, daysAgo } from '../../time'
import { personOf } from '../account/names'
import type { Somebody } from '../account/tables'
import { onOrder } from '../purchase/news'
import { priceOf } from '../purchase/products'
import type { Order } from '../purchase/tables'
import { withPages } from './records'
import { campaigns, rebates, referrals, referrers } from './tables'

const campaignEnd = (db: Db) => db.select().from(campaigns).where(eq(campaigns.name, REFERRAL.operateType)).get()?.until ?? 0

export const referrerIdOf = ({ uid }: Somebody, db: Db) => db.select().from(referrers).where(eq(referrers.uid, uid)).get()?.id

answer(GAME.LEFT_SECONDS, (_, { db }) => Math.max(0, Math.floor((campaignEnd(db) - Date.now()) / 1000)))

answer(GAME.START_FEN_XIAO, (_, { user, db }) => referrerIdOf(user, db) ?? db.insert(referrers).values({ uid: user.uid }).returning().get().id)

/** Stores the user's referrer. Returns false if nothing changes: for the user's own card, or if the user already has a referrer. */
answer(GAME.TAKE_FEN_XIAO, ({ parentId }, { user, db }) => {
  const referrer = db.select().from(referrers).where(eq(referrers.id, Number(parentId) || 0)).get() ?? refuse('NOT_FOUND', '推荐人不存在')
  if (referrer.uid === user.uid) return false

  return !!db.insert(referrals).values({ uid: user.uid, referrerUid: referrer.uid }).onConflictDoNothing().returning().get()
})

/** Adds the rebate for an order. Only courses count, with their share of the amount that was really paid. */
function earnRebate({ orderId, uid, lines, amount, payTime }: Order, db: Db) {
  const courses = lines.filter(({ kind }) => kind === 'course' || kind === 'combo')
  const rebate = Math.floor(Math.round(amount * priceOf(courses) / priceOf(lines)) * REFERRAL_TERMS.share)
  const referral = db.select().from(referrals).where(eq(referrals.uid, uid)).get()
  // after a merge of two accounts, a user can be their own referrer
  if (!rebate || !referral || referral.referrerUid === uid || payTime! > campaignEnd(db)) return

  const remark = `${maskPerson(personOf({ uid }, db)!.userName)} 购买了${courses.map(({ name }) => name).join('、')}`
  db.insert(rebates).values({ orderId, uid: referral.referrerUid, amount: rebate, remark, addTime: payTime! }).run()
}

onOrder((order, db) => {
  if (order.status === 'PAYED') earnRebate(order, db)
  else db.update(rebates).set({ isRefunded: true }).where(eq(rebates.orderId, order.orderId)).run()
})

export function statusOfRebate({ isRefunded, addTime }: typeof rebates.$inferSelect): Income['saleStatus'] {
  if (isRefunded) return 'refund'
  return addTime > daysAgo(REFERRAL_TERMS.refundDays) ? 'wait' : 'confirm'
}

answer(GAME.LOAD_INV_SALE_USER_LIST, ({ pageNum, pageSize }, { user, db }) => withPages(pageFrom(referrals, {
  where: eq(referrals.referrerUid, user.uid),
  orderBy: desc(referrals.id),
  page: pageNum,
  size: pageSize,
  show: referral => ({ id: referral.id, userName: maskPerson(personOf(referral, db)!.userName) }),
}, db), pageSize))

/** The end of an order number. The whole number would open the payment page, which only the buyer should see. */
const endOf = (orderId: string) => `****${orderId.slice(-6)}`

answer(GAME.FEN_XIAO_SALES, ({ pageNum, pageSize }, { user, db }) => withPages(pageFrom(rebates, {
  where: eq(rebates.uid, user.uid),
  orderBy: desc(rebates.addTime),
  page: pageNum,
  size: pageSize,
  show: rebate => ({
    money: toYuan(rebate.amount),
    saleStatus: statusOfRebate(rebate),
    remark: rebate.remark,
    orderId: endOf(rebate.orderId),
    saleTime: dateTime(rebate.addTime),
  }),
}, db), pageSize))
