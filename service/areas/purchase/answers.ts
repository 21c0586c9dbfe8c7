/*
 * Answers requests to buy something, to ask about an order and to read the coin balance. Products
 * bought together take two steps: the first request collects lines from the kinds of products that
 * can be combined and stores them under an id, and the payment then sends this id with the
 * `orderType` of combinations. `goodsOf` turns either sort of order into goods, which go to
 * `takeOrder`.
 */
import { and, eq } from 'drizzle-orm'
import { Exam, Xuebi } from '@/api'
import type { BankOrder } from '@/api/orders'
import type { Call } from '../../http/answer'
import { answer, refuse } from '../../http/answer'
import { sumOf } from '../../numbers'
import { coinsOf } from './coins'
import { takeOrder } from './ordering'
import { statusOf } from './orders'
import { distinct, notForSale, products } from './products'
import type { Goods } from './tables'
import { combinations } from './tables'

/** The `orderType` of products that were registered together. */
const COMBINATION = 10

answer(Exam.USER_ADD_AREA, (combination, call) => {
  const { user, db } = call
  const shares = [...products.values()].flatMap(({ combined }) => combined?.(combination, call) ?? [])
  const lines = shares.flatMap(share => share.lines)
  if (!lines.length) notForSale()
  lines.sort((one, other) => Number(other.kind === 'card') - Number(one.kind === 'card')) // the card comes first, as on the bill

  const goods = { lines, saving: sumOf(shares, ({ saving = 0 }) => saving) }
  return db.insert(combinations).values({ uid: user.uid, goods }).returning().get().id
})

/**
 * The query includes the user, so the id of somebody else's combination is refused like an unknown
 * one.
 */
const registered = (id: number, { user, db }: Call): Goods =>
  db.select().from(combinations).where(and(eq(combinations.id, id), eq(combinations.uid, user.uid))).get()?.goods ?? notForSale()

function goodsOf(order: BankOrder, call: Call): Goods {
  const { orderType, productIdList } = order
  if (productIdList.length === 0) notForSale()
  if (orderType === COMBINATION) return registered(productIdList[0], call)

  // An `orderType` that no product declares leaves `ordered` undefined, which leads to the refusal
  // below.
  const { ordered } = [...products.values()].find(({ ordered }) => ordered?.orderType === orderType) ?? {}
  return ordered?.goodsOf(distinct(productIdList), call, order) ?? refuse('TYPE_ERROR', '该商品暂未开放购买')
}

answer(Exam.VIP_PAY, (order, call) => takeOrder(goodsOf(order, call), order, call))

answer(Exam.GET_VIP_ORDER, ({ orderNo }, call) => statusOf(orderNo, call))

answer(Xuebi.USER_BALANCE, (_, { user, db }) => coinsOf(user, db))
