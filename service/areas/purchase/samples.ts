import type { Db } from '../../database/connection'
import { samples } from '../../database/samples'
import { daysAgo } from '../../time'
import { HAN, PEOPLE, WANG, ZHAO } from '../account/samples'
import type { Somebody } from '../account/tables'
import { cardLine } from './cards'
import { pay } from './orders'
import { giveFirstSearches } from './searchCounts'
import type { OrderLine } from './tables'
import { claimedCoupons, orders, recharges } from './tables'

const SEASON_CARD = 136

/** An order that a sample person has paid for, with all that it opens. */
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

samples('study coins', (db) => {
  db.insert(recharges).values({ orderId: 'XB202600003', uid: WANG.uid, amount: 3000, addTime: daysAgo(7) }).run()
})

samples('coupons', (db) => {
  db.insert(claimedCoupons).values([
    ...[11, 12, 13].map(couponId => ({ uid: ZHAO.uid, couponId, addTime: daysAgo(7) })),
    { uid: ZHAO.uid, couponId: 14, addTime: daysAgo(37) }, // expired
  ]).run()
})
