/** Buying as a group: each buyer pays less, and gets the goods only when the group is complete. */
import { and, eq, isNotNull, lte } from 'drizzle-orm'
import { readGroupTerms, savingOf } from '@/api/prices'
import { configs } from '../../content/configs'
import { GROUP_TIME } from '../../content/promotions'
import type { Db } from '../../database/connection'
import { beforeAnswers, refuse } from '../../http/answer'
import type { Somebody } from '../account/tables'
import { tellOfGroupEnd, tellOfOrder } from './news'
import { priceOf } from './products'
import { grantOrder } from './rights'
import type { Group, Order, OrderLine, ProductKind } from './tables'
import { groupOrders, groups, orders } from './tables'

const SOLD_TO_GROUPS: ProductKind[] = ['bank', 'paper', 'course', 'material']

const { discount, groupCount } = readGroupTerms(configs.jfc_group_config)

/** The amount in fen that an order saves in a group. It cannot be combined with a coupon. */
export function groupSaving(lines: OrderLine[], couponId: number | null) {
  if (!lines.every(({ kind }) => SOLD_TO_GROUPS.includes(kind))) refuse('GROUP_ERROR', '该商品不支持拼团')
  if (couponId !== null) refuse('COUPON_ERROR', '拼团不支持使用优惠券')
  return savingOf(priceOf(lines), discount)
}

const placeOf = (orderId: string, db: Db) => db.select().from(groupOrders).where(eq(groupOrders.orderId, orderId)).get()

const findGroup = (headOrderId: string, db: Db) => db.select().from(groups).where(eq(groups.headOrderId, headOrderId)).get()

export const isGroupOrder = ({ orderId }: Order, db: Db) => !!placeOf(orderId, db)

/** The paid orders of a group, the earliest first. */
export const membersOf = ({ headOrderId }: Pick<Group, 'headOrderId'>, db: Db) => db.select().from(groupOrders)
  .innerJoin(orders, eq(orders.orderId, groupOrders.orderId))
  .where(and(eq(groupOrders.headOrderId, headOrderId), isNotNull(orders.payTime)))
  .orderBy(orders.payTime)
  .all()
  .map(row => ({ ...row.orders, wantsNews: row.groupOrders.wantsNews }))

/** The group of an order, or undefined if the order is not paid. */
export function groupOf(orderId: string, db: Db): Group | undefined {
  const place = placeOf(orderId, db)
  const group = place && findGroup(place.headOrderId, db)
  return group && membersOf(group, db).some(member => member.orderId === orderId) ? group : undefined
}

export const hasFailedGroup = ({ uid }: Somebody, db: Db) => !!db.select().from(groupOrders)
  .innerJoin(orders, eq(orders.orderId, groupOrders.orderId))
  .where(and(eq(groupOrders.uid, uid), eq(orders.status, 'REFUNDED')))
  .get()

const isOpen = ({ status, until }: Group, moment: number) => status === 'NORMAL' && moment < until

function checkMayJoin({ uid, lines }: Order, groupId: string, db: Db) {
  const group = findGroup(groupId, db)
  if (!group || !isOpen(group, Date.now())) refuse('GROUP_ERROR', '该团已结束')

  const members = membersOf(group, db)
  if (members.some(member => member.uid === uid)) refuse('GROUP_ERROR', '你已在该团中，快邀请好友参团吧')
  if (members.some(member => JSON.stringify(member.lines) !== JSON.stringify(lines))) refuse('GROUP_ERROR', '该团拼的不是这件商品')
}

function putInto({ orderId, uid }: Order, headOrderId: string, db: Db) {
  db.insert(groupOrders).values({ orderId, uid, headOrderId }).onConflictDoUpdate({ target: groupOrders.orderId, set: { headOrderId } }).run()
}

/** Stores the group of an unpaid order: the one to which the buyer was invited, or a new one. */
export function reserveGroup(order: Order, groupId: string | undefined, db: Db) {
  if (groupId) checkMayJoin(order, String(groupId), db)
  putInto(order, groupId || order.orderId, db)
}

function refund({ orderId }: Order, db: Db) {
  tellOfOrder(db.update(orders).set({ status: 'REFUNDED' }).where(eq(orders.orderId, orderId)).returning().get(), db)
}

function endGroup(group: Group, status: 'SUCCESS' | 'FAIL', endTime: number, db: Db) {
  for (const member of membersOf(group, db)) {
    if (status === 'SUCCESS') grantOrder(member, endTime, db)
    else refund(member, db)
  }
  tellOfGroupEnd(db.update(groups).set({ status, endTime }).where(eq(groups.headOrderId, group.headOrderId)).returning().get(), db)
}

const beginGroup = ({ orderId: headOrderId }: Order, addTime: number, db: Db) => db.insert(groups)
  .values({ headOrderId, groupCount, status: 'NORMAL', addTime, until: addTime + GROUP_TIME })
  .returning().get()

/** Adds an order that has just been paid to its group. If the group has ended meanwhile, the order begins a new one. */
export function enterGroup(order: Order, payTime: number, db: Db) {
  const wanted = findGroup(placeOf(order.orderId, db)!.headOrderId, db)
  const group = wanted && isOpen(wanted, payTime) ? wanted : beginGroup(order, payTime, db)
  putInto(order, group.headOrderId, db)
  if (membersOf(group, db).length >= group.groupCount) endGroup(group, 'SUCCESS', payTime, db)
}

/** Ends a group that the staff have to cancel. Its members get their money back. */
export function callOff(headOrderId: string, db: Db) {
  const group = findGroup(headOrderId, db)!
  endGroup(group, 'FAIL', Math.min(group.until, Date.now()), db)
}

/** Completes all groups whose time is up, as the app promises to the buyers. */
export function endDueGroups(db: Db) {
  for (const group of db.select().from(groups).where(and(eq(groups.status, 'NORMAL'), lte(groups.until, Date.now()))).all()) {
    endGroup(group, 'SUCCESS', group.until, db)
  }
}

beforeAnswers(endDueGroups)
