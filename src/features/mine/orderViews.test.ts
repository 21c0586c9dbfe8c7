/*
 * Checks how the three kinds of order records become one view, and how these views are shown and
 * sorted. Three paid sample orders serve as the base, and each case overrides just the fields that
 * it is about.
 */
import { expect, it } from 'vitest'
import type { CardOrderRow, CourseOrderRow, ExamOrderRow } from '@/api/orderLists'
import { orderAmountText, bankOrder, cardOrder, courseOrder, examOrder, mergeOrders } from './orderViews'

const at = (hour: number) => ({ date: { year: 2026, month: 7, day: 3 }, time: { hour, minute: 5, second: 9 } })

/**
 * Prices of cards and courses are already in fen, so 1250 is shown as 12.5.
 */
const card: CardOrderRow = { orderId: 'card', status: 'PAYED', title: '月卡', originalPrice: 1990, payPrice: 1250, payTime: '2026-07-03 10:00:00' }
const course: CourseOrderRow = { orderId: 'course', status: 'PAYED', orderType: 'KC', productName: '精讲班', price: 9900, amount: 9900 }
/**
 * Prices of this kind are in yuan and pass through `toFen`, so `money` 19.9 becomes 1990 and is
 * shown as ¥19.9.
 */
const exam: ExamOrderRow = { id: '7', orderNo: 'bank', status: 1, money: 19.9, productList: [{ name: '题库', price: 30, expTime: at(8) }] }

it.each([
  ['refunding', cardOrder({ ...card, status: 'REVIEW' })],
  ['refunded', cardOrder({ ...card, status: 'REFUND' })],
  ['unpaid', courseOrder({ ...course, status: 'PAYING' })],
  ['refunded', courseOrder({ ...course, status: 'REFUND' })],
  ['unpaid', examOrder({ ...exam, status: 0 })],
  ['refunding', examOrder({ ...exam, status: 2 })],
  ['refunded', examOrder({ ...exam, status: 3 })],
])('reads the state %s', (state, order) => {
  expect(order.state).toBe(state)
})

it('shows the amount in yuan or coins, as it was paid', () => {
  const orders = [cardOrder(card), cardOrder({ ...card, payMethod: 'XUEBI' }), bankOrder(exam), bankOrder({ ...exam, money: undefined })]
  expect(orders.map(order => orderAmountText(order.showPrice, order))).toEqual(['¥12.5', '12.5学币', '¥19.9', '¥0'])
})

it('shows the summary of a group order that has no products yet', () => {
  const group = { ...exam, productList: undefined, groupStatus: 'NORMAL', orderDesc: '三人团', originalPrice: 98 }
  // Without a product list, the status `NORMAL` selects the summary, and `originalPrice` 98 is
  // converted from yuan to 9800 fen.
  expect(bankOrder(group).products).toEqual([{ name: '三人团', price: 9800 }])
})

it('sorts all kinds of orders by time, courses by the time of payment, and puts orders without a time last', () => {
  // The kinds are given in the reverse of the expected order, so the test fails if sorting is left
  // out. The course was added at 1:05 but paid at 11:05, which puts it before the card at 10:00
  // and the bank order at 9:05. Without `addTime`, the first order counts as time 0.
  const merged = mergeOrders({
    ziliao: [{ ...exam, orderNo: 'timeless' }],
    tiku: [{ ...exam, addTime: at(9) }],
    zhaodaan: [card],
    kecheng: [{ ...course, addTime: at(1), payTime: at(11) }],
  })
  expect(merged.map(({ orderNo }) => orderNo)).toEqual(['course', 'card', 'bank', 'timeless'])
})
