import { and, eq } from 'drizzle-orm'
import type { Db } from '../../database/connection'
import type { Somebody } from '../account/tables'
import { orders, recharges } from './tables'

const total = (rows: { amount: number }[]) => rows.reduce((sum, { amount }) => sum + amount, 0)

/** Recharged coins that no order has taken. */
export function coinsOf({ uid }: Somebody, db: Db): number {
  const bought = db.select().from(recharges).where(eq(recharges.uid, uid)).all()
  const spent = db.select().from(orders).where(and(eq(orders.uid, uid), eq(orders.status, 'PAYED'), eq(orders.channel, 'XUEBI'))).all()
  return total(bought) - total(spent)
}
