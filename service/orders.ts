import { randomInt } from 'node:crypto'
import { isDeepStrictEqual } from 'node:util'
import type { OrderCommon } from '@/api/orders'
import { refuse } from './answer'
import { savingWith } from './coupons'
import type { Goods, Order, OrderLine, Person, State } from './state'
import { nextId } from './state'
import { DAY } from './time'

export const priceOf = (lines: OrderLine[]) => lines.reduce((sum, { price }) => sum + price, 0)

/** Recharged coins that no order has taken. */
export const coinsOf = ({ uid }: Person, { recharges, orders }: State) => [
  ...recharges.filter(recharge => recharge.uid === uid).map(({ amount }) => amount),
  ...orders.filter(order => order.uid === uid && order.channel === 'XUEBI' && order.payTime).map(({ amount }) => -amount),
].reduce((sum, amount) => sum + amount, 0)

/** Who knows the number can open the payment page, so nobody can guess it. */
const newOrderId = () => new Date().toLocaleDateString('sv').replaceAll('-', '') + String(randomInt(1e12)).padStart(12, '0')

export const orderById = (orderId: string, { orders }: State) =>
  orders.find(order => order.orderId === orderId) ?? refuse('ORDER_ERROR', '订单不存在')

const webAddress = (text = '') => /^https?:\/\//i.test(text) ? text : undefined

/** Pays for an order that is open; another one stays as it is. */
export function pay(order: Order, state: State) {
  if (order.status !== 'PAYING') return

  const payTime = Date.now()
  Object.assign(order, { status: 'PAYED', payTime })
  for (const { name, days, searches } of order.lines) {
    if (!searches) continue
    state.searchCounts.push({ id: nextId(state), uid: order.uid, count: searches, remark: name, addTime: payTime, until: payTime + days * DAY })
  }
}

export function giveUp(order: Order) {
  if (order.status === 'PAYING') order.status = 'GIVEN_UP'
}

/** What was paid under the key of a purchase: the app did not hear of it, and asks again. */
function paidBefore(lines: OrderLine[], { orderKey }: OrderCommon, orders: Order[]) {
  const paid = orders.find(order => orderKey && order.orderKey === orderKey && order.payTime! > Date.now() - DAY)
  if (!paid || isDeepStrictEqual(paid.lines, lines)) return paid
  return refuse('PAID', `刚才购买的${paid.lines.map(({ name }) => name).join('、')}已支付成功`)
}

/**
 * The order for these goods, paid at once when coins or a coupon cover it. A buyer has one open order at a time:
 * the same request again gets the same order, any other one ends it. So nothing waits to be paid twice,
 * and no coupon lies in two orders.
 */
export function placeOrder({ lines, saving = 0 }: Goods, common: OrderCommon, buyer: Person, state: State): Order {
  const { uid } = buyer
  const channel = common.payMethod || common.payType || refuse('PAY_ERROR', '请选择支付方式')
  const couponId = common.couponId ? Number(common.couponId) : undefined
  const orders = state.orders.filter(order => order.uid === uid)
  const paid = paidBefore(lines, common, orders)
  if (paid) return paid

  const amount = priceOf(lines) - saving - (couponId !== undefined ? savingWith(couponId, lines, buyer, state) : 0)
  if (amount !== (common.shownPrice ?? amount)) refuse('PRICE_ERROR', '价格已更新，请确认后再购买')
  if (channel === 'XUEBI' && coinsOf(buyer, state) < amount) refuse('XUEBI_ERROR', '余额不足，请充值')

  const open = orders.find(order => order.status === 'PAYING' && order.amount === amount
    && order.couponId === couponId && order.channel === channel && isDeepStrictEqual(order.lines, lines))
  if (open) return open

  orders.forEach(giveUp)
  const order: Order = {
    orderId: newOrderId(),
    uid,
    lines,
    amount,
    couponId,
    orderKey: common.orderKey,
    channel,
    redirectUrl: webAddress(common.redirectUrl),
    status: 'PAYING',
    addTime: Date.now(),
  }
  state.orders.push(order)
  if (channel === 'XUEBI' || amount === 0) pay(order, state)
  return order
}
