/** Turns an order into the three kinds of rows in which the app lists orders. */
import { and, eq } from 'drizzle-orm'
import type { CardOrderRow, CourseOrderRow, ExamOrderRow, OrderExtras } from '@/api/orderLists'
import { toYuan } from '@/api/prices'
import { classById, examOf } from '../../content/catalogue'
import { comboById } from '../../content/combos'
import { courseById } from '../../content/courses'
import { materialById } from '../../content/materials'
import { paperById } from '../../content/papers'
import type { Db } from '../../database/connection'
import type { Call } from '../../http/answer'
import { dateTime, DAY, HOUR, MINUTE, NEVER, timeText } from '../../time'
import { findPackage } from '../bank/packages'
import { groupOf, isGroupOrder } from '../purchase/groups'
import { nameOf, nameWithDays } from '../purchase/orders'
import { priceOf } from '../purchase/products'
import type { Order, OrderLine, ProductKind } from '../purchase/tables'
import { rights } from '../purchase/tables'
import { jointOf } from './jointMemberships'
import { parcelOf } from './parcels'

/** The app's codes for each status. An order that was given up can still be paid, so it is shown as unpaid. */
const STATUS: Record<Order['status'] | 'REFUNDING', { exam: number, course: string }> = {
  PAYING: { exam: 0, course: 'PAYING' },
  GIVEN_UP: { exam: 0, course: 'PAYING' },
  PAYED: { exam: 1, course: 'PAYED' },
  REFUNDING: { exam: 2, course: 'REFUND' },
  REFUNDED: { exam: 3, course: 'REFUND' },
}

/** The time in ms that a refund takes to reach the buyer. Study coins are refunded at once. */
const REFUND_TAKES = DAY

function statusOf({ orderId, status, channel }: Order, db: Db) {
  const refundTime = status === 'REFUNDED' && channel !== 'XUEBI' && groupOf(orderId, db)?.endTime
  return STATUS[refundTime && Date.now() < refundTime + REFUND_TAKES ? 'REFUNDING' : status]
}

/** The subject or exam of a product, for the kinds that have one. */
const CLASS_OF: Partial<Record<ProductKind, (productId: number) => number | undefined>> = {
  bank: id => id,
  paper: id => paperById(id)?.subjectId,
  package: id => findPackage(id)?.classId,
  course: id => courseById(id)?.subject.id,
  combo: id => comboById(id)?.examClass.id,
  material: id => materialById(id)?.subjectId,
}

/** The names of an order's exam and subject. An order for several subjects has only the name of the exam. */
function classOf({ lines }: Order): OrderExtras {
  const ids = [...new Set(lines.flatMap(({ kind, productId }) => CLASS_OF[kind]?.(productId) ?? []))]
  const exam = examOf(ids[0])
  return { examName: exam?.name, subjectName: ids.length === 1 && ids[0] !== exam?.id ? classById(ids[0])?.name : undefined }
}

const isPrinted = ({ kind, productId }: OrderLine) =>
  (kind === 'material' && materialById(productId)?.kind === 'paper') || (kind === 'package' && !!findPackage(productId)?.plan.isPrinted)

function deliveryOf({ orderId, lines, address }: Order, call: Call): OrderExtras {
  const { provinceName, cityName, countyName, addr } = address ?? {}
  const place = { provinceName, cityName, countyName, address: addr }
  const parcel = parcelOf(orderId, call)
  if (parcel) return { ...place, expressStatus: 'send', expressNo: parcel.trace.expressNo, orderTips: 'express' }
  return lines.some(isPrinted) ? { ...place, expressStatus: 'wait' } : { expressStatus: 'none' }
}

function groupStateOf(order: Order, db: Db): OrderExtras {
  const group = groupOf(order.orderId, db)
  if (!group) return { groupId: isGroupOrder(order, db) ? order.orderId : undefined }

  const left = Math.max(0, group.until - Date.now())
  const countdownTime = { hour: Math.floor(left / HOUR), minute: Math.floor(left / MINUTE) % 60, second: Math.floor(left / 1000) % 60 }
  return { groupId: group.headOrderId, groupStatus: group.status, countdownTime }
}

const extrasOf = (order: Order, call: Call): OrderExtras =>
  ({ payType: order.channel, ...classOf(order), ...jointOf(order, call.db), ...deliveryOf(order, call), ...groupStateOf(order, call.db) })

/** The name of an order line. While the order is unpaid, it includes the number of days. */
const shownName = ({ payTime }: Order) => (line: OrderLine) => payTime ? line.name : nameWithDays(line)

/**
 * The time when the right from an order line expires, in the form that `inForm` gives
 * it. Undefined if the order is unpaid or the right never expires.
 */
function endOf<Form>({ uid, orderId }: Order, { kind, productId }: OrderLine, inForm: (moment: number) => Form, db: Db) {
  const { until = NEVER } = db.select().from(rights)
    .where(and(eq(rights.uid, uid), eq(rights.kind, kind), eq(rights.productId, productId), eq(rights.orderId, orderId)))
    .get() ?? {}
  return until < NEVER ? inForm(until) : undefined
}

export const cardRow = (order: Order, call: Call): CardOrderRow => ({
  ...extrasOf(order, call),
  orderId: order.orderId,
  status: order.status,
  title: nameOf(order),
  originalPrice: priceOf(order.lines),
  payPrice: order.amount,
  payMethod: order.channel,
  payTime: timeText(order.payTime!),
  expTime: endOf(order, order.lines[0], timeText, call.db),
})

export function courseOrderRow(order: Order, call: Call): CourseOrderRow {
  const hasOneEnd = new Set(order.lines.map(line => endOf(order, line, timeText, call.db))).size === 1
  return {
    ...extrasOf(order, call),
    orderId: order.orderId,
    status: statusOf(order, call.db).course,
    orderType: order.lines[0].kind === 'combo' ? 'TC' : 'KC',
    // the row has room for only one end, so courses that end at different times are listed with their days
    productName: order.lines.map(hasOneEnd ? shownName(order) : nameWithDays).join('、'),
    price: priceOf(order.lines),
    amount: order.amount,
    addTime: dateTime(order.addTime),
    payTime: order.payTime ? dateTime(order.payTime) : undefined,
    expDate: hasOneEnd ? endOf(order, order.lines[0], dateTime, call.db) : undefined,
  }
}

/** The products of an order. A bank in a group has only a summary until the group is complete. */
function goodsOf(order: Order, db: Db): Pick<ExamOrderRow, 'productList' | 'orderDesc' | 'originalPrice'> {
  const group = order.lines[0].kind === 'bank' && groupOf(order.orderId, db)
  if (group && group.status !== 'SUCCESS') return { orderDesc: nameOf(order), originalPrice: toYuan(priceOf(order.lines)) }

  const products = order.lines.filter(({ kind }) => kind !== 'joint')
  return { productList: products.map(line => ({ name: shownName(order)(line), price: toYuan(line.price), expTime: endOf(order, line, dateTime, db) })) }
}

export const examRow = (order: Order, call: Call): ExamOrderRow => ({
  ...extrasOf(order, call),
  id: order.orderId,
  orderNo: order.orderId,
  status: statusOf(order, call.db).exam,
  money: toYuan(order.amount),
  addTime: dateTime(order.addTime),
  ...goodsOf(order, call.db),
})
