/*
 * Works out a user's balance of coins from the recharges and the paid orders instead of storing
 * it, so there is no total that could drift away from them.
 */
import { and, eq } from 'drizzle-orm'
import type { Db } from '../../database/connection'
import { sumOf } from '../../numbers'
import type { Somebody } from '../account/tables'
import { orders, recharges } from './tables'

const total = (rows: { amount: number }[]) => sumOf(rows, ({ amount }) => amount)

/**
 * An order lowers the balance only once it is paid, and only if it was paid through this channel.
 */
export const paidWithCoins = ({ uid }: Somebody) => and(eq(orders.uid, uid), eq(orders.status, 'PAYED'), eq(orders.channel, 'XUEBI'))

export const coinsBought = ({ uid }: Somebody, db: Db) => total(db.select().from(recharges).where(eq(recharges.uid, uid)).all())

export const coinsSpent = (person: Somebody, db: Db) => total(db.select().from(orders).where(paidWithCoins(person)).all())

/** Coins that were bought and not spent yet. */
export const coinsOf = (person: Somebody, db: Db) => coinsBought(person, db) - coinsSpent(person, db)
