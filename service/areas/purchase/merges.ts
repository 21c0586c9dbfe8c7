/** Merges what two accounts have bought. */
import { and, eq, sql } from 'drizzle-orm'
import { endOfDay, NEVER } from '../../time'
import { beforeMerge } from '../account/ownership'
import { giveUp } from './orders'
import { startOf } from './rights'
import { claimedCoupons, orders, rights } from './tables'

/** If both accounts have a right to the same product, the remaining times are added, as in a renewal. */
beforeMerge((keeper, leaver, db) => {
  const tonight = endOfDay(Date.now()) // the rights of both accounts include today
  for (const right of db.select().from(rights).where(eq(rights.uid, leaver.uid)).all().filter(({ until }) => until > Date.now())) {
    const until = Math.min(NEVER, startOf(right, keeper, tonight, db) + right.until - tonight)
    db.update(rights).set({ until }).where(eq(rights.id, right.id)).run()
  }
})

/** A coupon that `leaver` has used does not count as used for `keeper`. */
beforeMerge((keeper, leaver, db) => {
  const paid = db.select().from(orders).where(and(eq(orders.uid, leaver.uid), eq(orders.status, 'PAYED'))).all()
  for (const { couponId } of paid.filter(order => order.couponId !== null)) {
    db.update(claimedCoupons)
      .set({ spentBefore: sql`${claimedCoupons.spentBefore} + 1` })
      .where(and(eq(claimedCoupons.uid, keeper.uid), eq(claimedCoupons.couponId, couponId!)))
      .run()
  }
})

/** A buyer can have only one open order, so the one of `leaver` is given up. */
beforeMerge((_, leaver, db) => {
  const open = db.select().from(orders).where(and(eq(orders.uid, leaver.uid), eq(orders.status, 'PAYING'))).get()
  if (open) giveUp(open, db)
})
