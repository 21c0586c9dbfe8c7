/** Answers for the pages of a group of buyers. The link to a group is shared, so everybody with an order number may see the group. */
import { and, desc, eq } from 'drizzle-orm'
import { Exam } from '@/api'
import { maskPerson } from '@/api/masks'
import { toYuan } from '@/api/prices'
import type { GroupArea, GroupOrderDetail } from '@/api/promotion'
import { classById } from '../../content/catalogue'
import { answer, refuseShape } from '../../http/answer'
import { dateTime } from '../../time'
import { personOf } from '../account/names'
import { people } from '../account/tables'
import { bankRow } from '../bank/areaRows'
import { bankId, findBank } from '../bank/product'
import { groupOf, membersOf } from '../purchase/groups'
import { findOrder, nameOf, noSuchOrder } from '../purchase/orders'
import { priceOf } from '../purchase/products'
import type { OrderLine, ProductKind } from '../purchase/tables'
import { groupOrders, groups, orders } from '../purchase/tables'

/**
 * A larger `limit` is cut to this number and not refused, so a request for 200 names gets at most
 * 50.
 */
const MOST_BUYERS = 50

/** The product page's names for products that are not banks. */
const ORDER_TYPES: Partial<Record<ProductKind, string>> = { paper: 'Paper', material: 'Ebook', course: 'Course' }

/**
 * Gives a list of one row or none, so that `flatMap` drops the order lines without a bank. A line
 * without `days` is looked up with 0 days.
 */
function areasOf({ kind, productId, days = 0 }: OrderLine): GroupArea[] {
  const bank = kind === 'bank' && findBank(bankId(productId, days))
  return bank ? [{ ...bankRow(bank), tClassIds: String(productId), tClassPaths: classById(productId)!.classPath }] : []
}

answer(Exam.GET_ORDER_GROUP_DETAIL, ({ orderNo }, { db }): GroupOrderDetail => {
  const { headOrderId, status, groupCount, addTime, until, endTime } = groupOf(String(orderNo), db) ?? noSuchOrder()
  // The group was found by this same order number, so the order must exist. The description and
  // the money come from this order, but `groupId` comes from the group.
  const order = findOrder(orderNo, db)!
  // The first member is taken as the head, so this depends on the order in which `membersOf` lists
  // them.
  const [headUser, ...otherUserList] = membersOf({ headOrderId }, db)
    .map(member => ({ id: member.uid, headImg: personOf(member, db)!.headImg ?? undefined }))
  const areaList = order.lines.flatMap(areasOf)
  // Only the first line decides the type of product. A bank has no entry in `ORDER_TYPES`, so its
  // `orderType` stays undefined, and `mainId` prefers the id of its area row.
  const [{ kind, productId }] = order.lines
  return {
    orderData: {
      groupId: headOrderId,
      groupStatus: status,
      groupCount,
      groupLimit: dateTime(until),
      endsAt: until,
      orderDesc: nameOf(order),
      money: toYuan(order.amount),
    },
    itemPrice: toYuan(priceOf(order.lines)),
    headUser,
    otherUserList,
    successTimes: status === 'SUCCESS' ? endTime! - addTime : undefined,
    areaList,
    product: { orderType: ORDER_TYPES[kind], mainId: areaList[0]?.id ?? productId },
  }
})

answer(Exam.GET_SUCCESS_GROUP_USERS, ({ limit }, { db }) => {
  // This must come before the query: SQLite takes a negative limit as no limit, and `Math.min(-1,
  // MOST_BUYERS)` would still be -1.
  if (!Number.isInteger(limit) || limit < 1) refuseShape()

  // The inner joins leave out a group whose head order or buyer no longer has a row, so there can
  // be fewer names than `limit`.
  return db.select({ userName: people.userName }).from(groups)
    .innerJoin(orders, eq(orders.orderId, groups.headOrderId))
    .innerJoin(people, eq(people.uid, orders.uid))
    .where(eq(groups.status, 'SUCCESS'))
    .orderBy(desc(groups.until))
    .limit(Math.min(limit, MOST_BUYERS))
    .all()
    .map(({ userName }) => ({ userName: maskPerson(userName) }))
})

answer(Exam.UPDATE_ORDER_SUBSCRIBLE, ({ orderNo }, { user, db }) => {
  // The order number is shared with others, so the user's id must match too. Otherwise anybody
  // with the link could change a buyer's setting.
  const own = and(eq(groupOrders.orderId, String(orderNo)), eq(groupOrders.uid, user.uid))
  // A repeated request still matches the row and gives true. Without a matching row, `get()` gives
  // undefined and the order is reported as unknown.
  return !!db.update(groupOrders).set({ wantsNews: true }).where(own).returning().get() || noSuchOrder()
})
