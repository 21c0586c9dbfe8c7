/** The service has three types of order records. The functions here turn all of them into the one type that the order card shows. */
import type { DateTimeObject } from '@/api/endpoint'
import type { AllOrders, CardOrderRow, CourseOrderRow, ExamOrderRow, OrderExtras } from '@/api/orderLists'
import { toFen, toYuan } from '@/api/prices'
import { brand } from '@/config/brand'
import { time } from '@/utils/comm/core/time'

export type OrderState = 'unpaid' | 'paid' | 'refunding' | 'refunded'

/** Amounts are in fen. */
export interface OrderView extends OrderExtras {
  /** The number that the buyer sees and can copy. */
  orderNo: string
  /** The id for the payment, and the part of the service that takes the payment (`paidAt`). Orders of search cards can't be paid later. */
  orderId: string
  paidAt?: 'exam' | 'course'
  state: OrderState
  products: { name: string, isCombo?: boolean, expTime?: string, price?: number }[]
  isInCoins: boolean
  showTime: string
  showPrice: number
}

const CARD_STATES: Record<string, OrderState> = { REFUND: 'refunded', REVIEW: 'refunding' }
const COURSE_STATES: Record<string, OrderState> = { PAYING: 'unpaid', PAYED: 'paid' }
const EXAM_STATES: OrderState[] = ['unpaid', 'paid', 'refunding']

const textOf = (moment?: DateTimeObject, noSeconds = false) => time.mergeTime(moment, noSeconds)

export const cardOrder = (row: CardOrderRow): OrderView => ({
  ...row,
  orderNo: row.orderId,
  state: CARD_STATES[row.status] ?? 'paid',
  products: [{ name: row.title, expTime: row.expTime, price: row.originalPrice }],
  isInCoins: row.payMethod === 'XUEBI',
  showTime: row.payTime ?? '',
  showPrice: row.payPrice ?? 0,
})

export const courseOrder = (row: CourseOrderRow): OrderView => ({
  ...row,
  orderNo: row.orderId,
  paidAt: 'course',
  state: COURSE_STATES[row.status] ?? 'refunded',
  products: [{ name: row.productName, isCombo: row.orderType === 'TC', expTime: textOf(row.expDate), price: row.price }],
  isInCoins: row.payType === 'XUEBI',
  showTime: textOf(row.payTime ?? row.addTime),
  showPrice: row.amount ?? 0,
})

/** For orders of materials and packages. */
export const examOrder = (row: ExamOrderRow, { noSeconds = true } = {}): OrderView => ({
  ...row,
  orderId: row.id,
  paidAt: 'exam',
  state: EXAM_STATES[row.status] ?? 'refunded',
  products: (row.productList ?? []).map(({ name, expTime, price }) => ({ name, expTime: textOf(expTime, noSeconds), price: toFen(price) })),
  isInCoins: row.payType === 'XUEBI',
  showTime: textOf(row.addTime),
  showPrice: toFen(row.money),
})

/** For orders of banks, whose products have no prices. The order of an incomplete group may have only a summary and no products. */
export function bankOrder(row: ExamOrderRow, options = {}): OrderView {
  const { productList, groupStatus = '', orderDesc = '', originalPrice } = row
  const order = examOrder(row, options)
  const products = !productList && ['NORMAL', 'FAIL'].includes(groupStatus)
    ? [{ name: orderDesc, price: originalPrice ? toFen(originalPrice) : undefined }]
    : order.products.map(({ name, expTime }) => ({ name, expTime }))
  return { ...order, products }
}

const instantOf = ({ showTime }: OrderView) => new Date(showTime.replaceAll('-', '/')).getTime() || 0

/** Merges all orders into one list. The newest order is the first, and orders without a time are the last. */
export function mergeOrders(all: AllOrders = {}): OrderView[] {
  const viewsOf = (kind: string, rows: unknown[]): OrderView[] => {
    if (kind === 'zhaodaan') return (rows as CardOrderRow[]).map(cardOrder)
    if (kind === 'kecheng') return (rows as CourseOrderRow[]).map(courseOrder)
    return (rows as ExamOrderRow[]).map(row => (kind === 'tiku' ? bankOrder : examOrder)(row, { noSeconds: false }))
  }
  return Object.entries(all)
    .flatMap(([kind, rows]) => Array.isArray(rows) ? viewsOf(kind, rows) : [])
    .sort((one, other) => instantOf(other) - instantOf(one))
}

/** The amount in yuan or coins, as it was paid. This does not depend on the phone that shows the order. */
export const orderAmountText = (fen: number, { isInCoins }: OrderView) => isInCoins ? `${toYuan(fen)}${brand.coinName}` : `¥${toYuan(fen)}`
