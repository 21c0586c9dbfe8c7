import { Ask, Course, Exam, Lunwen } from '@/api'
import type { Endpoint, Envelope, Fields } from '@/api/endpoint'
import type { Combination, CreatedOrder, OrderCommon, OrderStatus } from '@/api/orders'
import { siteConfig } from '@/config/siteConfig'
import type { Query } from '@/shell/address'
import { loginHelper } from '@/utils/bus/comm/loginHelper'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import { route } from '@/utils/comm/core/route'
import type { PlacedOrder } from './purchase'
import { keepPurchase, readPurchase } from './purchase'

/** What is ordered, and how it is paid. */
export interface OrderInfo {
  /** Where the order is created, when that is not among the bank orders. */
  orderUrl?: Endpoint<Fields, CreatedOrder>
  orderData: OrderCommon & Fields
  /** Products that are bought together: they are registered first, and the order is for their combination. */
  combination?: Combination
  /** What the buyer was shown, in fen. */
  payPrice?: number
  /** The same for a group purchase. */
  groupPayPrice?: number
}

export const shownPrice = ({ payPrice, groupPayPrice }: OrderInfo) => groupPayPrice || payPrice

/** What an order tells of the way that led to it, by the address of its page. */
export const orderSource = ({ sceneFrom = '', adCode = '' }: Query) => ({
  sceneFrom,
  adCode,
  pageFrom: (route.getHistoryPage(-1) ?? route.getHistoryPage())!.address,
  redirectUrl: siteConfig.mobileSite,
})

/** Pages set one of the fields or both, always to the same. */
export const channelOf = ({ payMethod, payType }: OrderCommon) => payMethod ?? payType

/** What comes next for an order: its payment, the check of a payment with coins, or nothing any more. */
export type NextStep =
  | { kind: 'payPage', order: PlacedOrder, payUrl: string }
  | { kind: 'confirm' | 'paid' | 'earlier', order: PlacedOrder }
  | { kind: 'noCoins' | 'refused', message: string }

/** Orders that are paid with coins are answered in an older form, too. */
type CreateReply = Envelope<CreatedOrder> & { data?: string, msg?: string }

export const refused = (message?: string): NextStep => ({ kind: 'refused', message: message || '支付失败' })

function readReply(orderUrl: string, reply: CreateReply, isCoins: boolean): NextStep {
  const { resultCode, resultMsg, msg, CodeID, data, model, extraInfoMap } = reply
  const code = isCoins && String(CodeID)
  if (code === '0') return { kind: 'confirm', order: { orderUrl, orderId: String(data) } }
  if (code === '888' || (isCoins && resultCode === 'XUEBI_ERROR')) return { kind: 'noCoins', message: msg || '余额不足，请充值' }
  if (resultCode !== 'SUCCESS') return refused(resultMsg || msg)

  const order = { orderUrl, orderId: model?.orderNo || model?.orderId || '' }
  if (extraInfoMap?.buySuccess === 'Y') return { kind: 'paid', order }
  if (isCoins) return { kind: order.orderId ? 'confirm' : 'paid', order }

  const payUrl = model?.payData?.payRedirectPage || model?.payRedirectPage
  return payUrl ? { kind: 'payPage', order, payUrl } : refused(resultMsg)
}

/** Who buys without a login gets an account, the only way to what they pay for. */
async function keepAccount({ orderNo, orderId, payData, miniProgramParams }: CreatedOrder) {
  const { username, password = '' } = payData?.miniProgramParams ?? miniProgramParams ?? {}
  if (username && !$cache.isLoginSync()) await loginHelper.keepTempInfo({ username, password, orderid: orderNo || orderId })
}

/** Never tried again by itself: after a lost connection the order may be there, and paid with coins. */
export async function placeOrder(info: OrderInfo): Promise<NextStep> {
  const { orderUrl = Exam.VIP_PAY, orderData, combination } = info
  const { key = Date.now() } = readPurchase()
  const order: OrderInfo['orderData'] = { ...orderData, orderKey: key, shownPrice: shownPrice(info) }
  const channel = channelOf(order)
  if (channel === 'WXXCX') {
    order.openId = await loginHelper.getOpenId()
    if (!order.openId) return refused()
  }
  if (combination) {
    const { resultCode, model: id } = await $req.post(Exam.USER_ADD_AREA, combination)
    if (resultCode !== 'SUCCESS' || !id) return refused('下单失败，请重试')
    Object.assign(order, { orderType: 10, productIdList: [id] })
  }
  keepPurchase({ key })
  const reply: CreateReply = await $req.post(orderUrl, order)
  if (reply.model) await keepAccount(reply.model)
  const next = readReply(orderUrl, reply, channel === 'XUEBI')
  if (reply.resultCode !== 'fails') keepPurchase('order' in next ? { key, order: next.order } : null)
  return next
}

function askForStatus({ orderUrl, orderId }: PlacedOrder): Promise<Envelope<OrderStatus> & { data?: OrderStatus }> {
  switch (orderUrl) {
    case Ask.SUBMIT: return $req.post(Ask.STATUS, { orderId })
    case Course.CREATE:
    case Course.CONTINUE_PAY: return $req.post(Course.INFO, { orderId })
    case Lunwen.SUB_ORDER: return $req.post(Lunwen.GET_ORDER_STATUS, { orderId })
    default: return $req.post(Exam.GET_VIP_ORDER, { orderNo: orderId })
  }
}

/** Without a `status` nobody knows, and `message` says why: `isLost` if no answer came. */
export async function readStatus(order: PlacedOrder) {
  const { resultCode, resultMsg: message, model, data } = await askForStatus(order)
  return { status: (model ?? data)?.status, isLost: resultCode === 'fails', message }
}
