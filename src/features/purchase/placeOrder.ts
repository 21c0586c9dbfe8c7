import { Exam } from '@/api'
import type { Envelope, Fields } from '@/api/endpoint'
import type { Combination, CreatedOrder, OrderCommon } from '@/api/orders'
import { channelOf } from '@/api/orders'
import { siteConfig } from '@/config/siteConfig'
import type { Query } from '@/shell/address'
import { weChatLoginCode } from '@/shell/wechat'
import { isBankMiniProgram, loginHelper } from '@/utils/bus/comm/loginHelper'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import { route } from '@/utils/comm/core/route'
import type { OrderKind } from './orderKinds'
import { readStatusInTime } from './orderStatus'
import type { OrderedPurchase, Purchase } from './purchase'
import { currentBuyerId, keepPurchase, readOrdered, readPurchase } from './purchase'

/** The products of an order, and the way to pay. */
export interface OrderInfo extends OrderKind {
  orderData: OrderCommon & Fields
  /** Products that are bought together. They are registered first, and the order then has the id of this combination. */
  combination?: Combination
  /** The price that the page has shown, in fen. */
  payPrice?: number
  /** The price for a group purchase that the page has shown, in fen. */
  groupPayPrice?: number
}

export const shownPrice = ({ payPrice, groupPayPrice }: OrderInfo) => groupPayPrice || payPrice

/** Fields that tell the service how the user came to the order page. The parameter is the query of this page. */
export const orderSource = ({ sceneFrom = '', adCode = '' }: Query) => ({
  sceneFrom,
  adCode,
  pageFrom: (route.getHistoryPage(-1) ?? route.getHistoryPage())!.address,
  redirectUrl: siteConfig.mobileSite,
})

/** The next step for an order: to open its payment page, to check a payment with coins, or to show a result. */
export type NextStep =
  | { kind: 'payPage', purchase: OrderedPurchase, payUrl: string }
  | { kind: 'confirm' | 'paid', purchase: OrderedPurchase }
  | { kind: 'earlier', purchase: OrderedPurchase, goods?: string }
  | { kind: 'noCoins' | 'refused', message: string }

/** The service may answer orders that are paid with coins in an older form. */
type CreateReply = Envelope<CreatedOrder> & { data?: string, msg?: string }

const refused = (message?: string): NextStep => ({ kind: 'refused', message: message || '支付失败' })

/** `open`: the purchase before this try. `shop`: the address of the page where this try was made. */
function readReply(reply: CreateReply, { checkUrl, payScene, orderData }: OrderInfo, open: Purchase, shop: string): NextStep {
  const { resultCode, resultMsg, msg, CodeID, data, model, extraInfoMap } = reply
  const isCoins = channelOf(orderData) === 'XUEBI'
  const code = isCoins && String(CodeID)
  const orderId = code === '0' ? String(data) : model?.orderNo || model?.orderId || ''
  const purchase = { ...open, shop, order: { checkUrl, payScene, orderId } }

  if (code === '0') return { kind: 'confirm', purchase }
  if (code === '888' || (isCoins && resultCode === 'XUEBI_ERROR')) return { kind: 'noCoins', message: msg || '余额不足，请充值' }
  if (resultCode !== 'SUCCESS') return refused(resultMsg || msg)
  if (extraInfoMap?.paidBefore === 'Y') return { kind: 'earlier', purchase: { ...purchase, shop: open.shop }, goods: model?.orderName }
  if (extraInfoMap?.buySuccess === 'Y') return { kind: 'paid', purchase }
  if (isCoins) return { kind: orderId ? 'confirm' : 'paid', purchase }

  const payUrl = model?.payData?.payRedirectPage || model?.payRedirectPage
  return payUrl ? { kind: 'payPage', purchase, payUrl } : refused(resultMsg)
}

/** The fields that WeChat's own channels need about the user. Returns null if WeChat does not give them. */
async function channelFields(orderData: OrderCommon): Promise<Partial<OrderCommon> | null> {
  switch (channelOf(orderData)) {
    case 'WXXCX': {
      const openId = await loginHelper.getOpenId()
      return openId ? { openId } : null
    }
    case 'WX_VIRTUAL': {
      const wxCode = await weChatLoginCode()
      const channel = $cache.getSystemInfo().isIosXcx && { payMethod: 'WX_VIRTUAL_IOS', payType: 'WX_VIRTUAL_IOS' } as const
      return wxCode ? { wxCode, isSlave: isBankMiniProgram() ? 1 : 0, ...channel } : null
    }
    default: return {}
  }
}

/** Stores the account that the service makes for users without a login. Without it, they cannot use what they have paid for. */
async function keepAccount({ orderNo, orderId, payData, miniProgramParams }: CreatedOrder) {
  const { username, password = '' } = payData?.miniProgramParams ?? miniProgramParams ?? {}
  if (username && !$cache.isLoginSync()) await loginHelper.keepTempInfo({ username, password, orderid: orderNo || orderId })
}

/** The request is never repeated automatically: after a lost connection, the order may exist and be paid with coins. */
async function createOrder(info: OrderInfo, shop: string): Promise<NextStep> {
  const channel = await channelFields(info.orderData)
  if (!channel) return refused()

  const open = readPurchase() ?? { buyerId: currentBuyerId(), key: Date.now(), shop }
  const order = { ...info.orderData, ...channel, orderKey: open.key, shownPrice: shownPrice(info) }
  if (info.combination) {
    const { resultCode, model: id } = await $req.post(Exam.USER_ADD_AREA, info.combination)
    if (resultCode !== 'SUCCESS' || !id) return refused('下单失败，请重试')
    Object.assign(order, { orderType: 10, productIdList: [id] })
  }
  keepPurchase(open)
  const reply: CreateReply = await $req.post(info.orderUrl, order)
  if (reply.model) await keepAccount(reply.model)
  const next = readReply(reply, info, open, shop)
  if ('purchase' in next) keepPurchase(next.purchase)
  return next
}

/** Checks the last order first. It may have been paid since its last check, and the user must not pay twice. */
export async function placeOrder(info: OrderInfo, shop: string): Promise<NextStep> {
  const purchase = readOrdered()
  if (purchase) {
    const status = await readStatusInTime(purchase.order)
    if (status.kind === 'paid') return { kind: 'earlier', purchase, goods: status.goods }
    if (status.kind === 'lost') return refused(status.message)
    if (status.kind === 'refused' && currentBuyerId() !== purchase.buyerId) return refused(status.message)
  }
  return createOrder(info, shop)
}
