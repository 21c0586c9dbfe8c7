/** What two accounts have bought, when they become one. */
import { and, eq } from 'drizzle-orm'
import { NEVER } from '../../time'
import { beforeMerge } from '../account/ownership'
import type { Somebody } from '../account/tables'
import { couponsOf, paidOrdersOf, timesSpent } from './coupons'
import { giveUp } from './orders'
import { startOf } from './rights'
import { claimedCoupons, orders, rights } from './tables'

/** Where both hold the same, the time that is left adds up, as in a renewal. */
beforeMerge((keeper, leaver, db) => {
  const now = Date.now()
  for (const right of db.select().from(rights).where(eq(rights.uid, leaver.uid)).all().filter(({ until }) => until > now)) {
    const until = Math.min(NEVER, startOf(right, keeper, now, db) + right.until - now)
    db.update(rights).set({ until }).where(eq(rights.id, right.id)).run()
  }
})

/** Of a coupon that both have, one that is still good stays so, whatever was paid with the other; of two the later. */
beforeMerge((keeper, leaver, db) => {
  const holding = ({ uid }: Somebody) => {
    const usable = couponsOf({ uid }, db).filter(coupon => coupon.usable).map(({ couponId }) => couponId)
    const spent = paidOrdersOf({ uid }, db)
    return db.select().from(claimedCoupons).where(eq(claimedCoupons.uid, uid)).all()
      .map(row => ({ ...row, isUsable: usable.includes(row.couponId), spent: timesSpent(row.couponId, spent) }))
  }
  const theirs = holding(leaver)
  for (const mine of holding(keeper)) {
    const other = theirs.find(({ couponId }) => couponId === mine.couponId)
    if (!other) continue

    const isOtherBetter = other.isUsable && (!mine.isUsable || other.addTime > mine.addTime)
    const [kept, dropped] = isOtherBetter ? [other, mine] : [mine, other]
    db.update(claimedCoupons)
      .set({ addTime: kept.addTime, spentBefore: kept.spentBefore + dropped.spent })
      .where(and(eq(claimedCoupons.uid, keeper.uid), eq(claimedCoupons.couponId, mine.couponId)))
      .run()
  }
})

/** A buyer has one open order at a time. */
beforeMerge((_, leaver, db) => {
  const open = db.select().from(orders).where(and(eq(orders.uid, leaver.uid), eq(orders.status, 'PAYING'))).get()
  if (open) giveUp(open, db)
})
