import { randomInt } from 'node:crypto'
import { desc, eq, sql } from 'drizzle-orm'
import type { OrderStatus } from '@/api/orders'
import type { Db } from '../../database/connection'
import type { Call } from '../../http/answer'
import { refuse } from '../../http/answer'
import type { Somebody } from '../account/tables'
import { enterGroup, isGroupOrder } from './groups'
import { tellOfOrder } from './news'
import { grantOrder } from './rights'
import type { Order, OrderLine } from './tables'
import { orders } from './tables'

/** Makes an order number. Nobody can guess it, since everybody who knows it can open the payment page. */
export const newOrderId = () => new Date().toLocaleDateString('sv').replaceAll('-', '') + String(randomInt(1e12)).padStart(12, '0')

export const findOrder = (orderId: string, db: Db) => db.select().from(orders).where(eq(orders.orderId, orderId)).get()

export const nameOf = ({ lines }: Order) => lines.map(({ name }) => name).join('、')

/** The name, with the number of days for which the product is bought. */
export const nameWithDays = ({ name, days }: OrderLine) => days ? `${name} ${days}天` : name

export const noSuchOrder = () => refuse('ORDER_ERROR', '订单不存在')

/** The status of an order, only for its buyer. */
export function statusOf(orderId: string, { user: { uid }, db }: Call): OrderStatus {
  const order = findOrder(orderId, db)
  return order?.uid === uid ? { status: order.status, orderName: nameOf(order) } : noSuchOrder()
}

/** The status of an order and nothing else, for buyers without a login. */
export const bareStatusOf = (orderId: string, db: Db): OrderStatus => ({ status: findOrder(orderId, db)?.status ?? noSuchOrder() })

export const change = ({ orderId }: Order, changes: Partial<Order>, db: Db): Order =>
  db.update(orders).set(changes).where(eq(orders.orderId, orderId)).returning().get()

/** Pays an open order, and grants its goods unless they wait for a group. An order that is not open stays as it is. */
export function pay(order: Order, db: Db, payTime = Date.now()): Order {
  if (order.status !== 'PAYING') return order

  const transId = order.channel === 'XUEBI' || order.amount === 0 ? null : `4200${newOrderId()}`
  const paid = change(order, { status: 'PAYED', payTime, transId }, db)
  if (isGroupOrder(order, db)) enterGroup(paid, payTime, db)
  else grantOrder(paid, payTime, db)
  tellOfOrder(paid, db)
  return paid
}

export const giveUp = (order: Order, db: Db): Order => order.status === 'PAYING' ? change(order, { status: 'GIVEN_UP' }, db) : order

export const holds = (order: Order, lines: OrderLine[]) => JSON.stringify(order.lines) === JSON.stringify(lines)

/** Names are compared too, because thesis checks differ only in the title of the thesis. */
const isIn = ({ lines }: Pick<Order, 'lines'>, { kind, productId, name }: OrderLine) =>
  lines.some(line => line.kind === kind && line.productId === productId && line.name === name)

/** Whether the other order has paid for the same goods later, for any number of days. */
const isBoughtSince = ({ addTime, lines }: Order, { status, payTime, ...other }: Order) =>
  status === 'PAYED' && payTime! > addTime && lines.every(line => line.isAddOn || isIn(other, line))

/** All orders of a person, the newest first. An order that was given up is left out once the same goods were ordered again or bought. */
export const ordersOf = ({ uid }: Somebody, db: Db): Order[] => db.select().from(orders)
  .where(eq(orders.uid, uid))
  .orderBy(desc(orders.addTime), desc(sql`rowid`))
  .all()
  .filter((order, at, all) => order.status !== 'GIVEN_UP'
    || !all.some((other, place) => (place < at && holds(other, order.lines)) || isBoughtSince(order, other)))
