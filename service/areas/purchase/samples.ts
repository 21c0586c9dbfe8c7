import { eq } from 'drizzle-orm'
import type { Db } from '../../database/connection'
import { samples } from '../../database/samples'
import { daysAgo } from '../../time'
import { HAN, PEOPLE, SUN, WANG, ZHAO } from '../account/samples'
import type { Somebody } from '../account/tables'
import { cardLine } from './cards'
import { pay } from './orders'
import { giveFirstSearches, giveSearches } from './searchCounts'
import type { OrderLine } from './tables'
import { claimedCoupons, orders, recharges } from './tables'

const SEASON_CARD = 136

/** Adds a paid order of a sample person, with everything that it gives. */
export function sampleOrder(orderId: string, line: OrderLine, { uid }: Somebody, db: Db, addTime = daysAgo(7)) {
  const order = db.insert(orders)
    .values({ orderId, uid, lines: [line], amount: line.price, channel: 'WXH5', status: 'PAYING', addTime })
    .returning().get()
  return pay(order, db, addTime)
}

samples('first searches', (db) => {
  for (const person of PEOPLE) giveFirstSearches(person, db, daysAgo(7))
})

samples('search card', db => sampleOrder('ST202600002', cardLine(SEASON_CARD), HAN, db))

samples('cards that have run out', (db) => {
  for (let week = 2; week <= 10; week++) {
    giveSearches(3, { remark: '每周学习奖励', addTime: daysAgo(7 * week), until: daysAgo(7 * (week - 1)) }, HAN, db)
  }
  giveSearches(20, { remark: '开学季兑换卡', origin: 'REDEEM', addTime: daysAgo(40), until: daysAgo(10) }, HAN, db)
})

samples('cards from customer service', (db) => {
  giveSearches(10, { remark: '客服补发搜题卡', origin: 'ADMINBUY', addTime: daysAgo(25), until: daysAgo(18) }, HAN, db)
  giveSearches(15, { remark: '旧账号转入', origin: 'TRANSFER', addTime: daysAgo(90), until: daysAgo(60) }, HAN, db)
})

samples('study coins', (db) => {
  db.insert(recharges).values({ orderId: 'XB202600003', uid: WANG.uid, amount: 3000, addTime: daysAgo(7) }).run()
})

samples('a guest\'s purchase and coins', (db) => {
  const { orderId } = sampleOrder('ST202600014', cardLine(SEASON_CARD), SUN, db)
  db.update(orders).set({ transId: '420020260618000000135790' }).where(eq(orders.orderId, orderId)).run()

  db.insert(recharges).values(Array.from({ length: 12 }, (_, week) =>
    ({ orderId: `XB2026001${week + 10}`, uid: SUN.uid, amount: week % 3 ? 600 : 1200, addTime: daysAgo(100 - 7 * week) }))).run()
  const line = cardLine(SEASON_CARD)
  const withCoins = { orderId: 'ST202600015', uid: SUN.uid, lines: [line], amount: line.price, addTime: daysAgo(20) }
  pay(db.insert(orders).values({ ...withCoins, channel: 'XUEBI', status: 'PAYING' }).returning().get(), db, withCoins.addTime)
})

samples('coupons', (db) => {
  db.insert(claimedCoupons).values([
    ...[11, 12, 13].map(couponId => ({ uid: ZHAO.uid, couponId, addTime: daysAgo(7) })),
    { uid: ZHAO.uid, couponId: 14, addTime: daysAgo(37) }, // expired
  ]).run()
})
