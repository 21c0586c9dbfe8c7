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

/** What is ordered, and how it is paid. */
export interface OrderInfo extends OrderKind {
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

/** What comes next for an order: its payment, the check of a payment with coins, or nothing any more. */
export type NextStep =
  | { kind: 'payPage', purchase: OrderedPurchase, payUrl: string }
  | { kind: 'confirm' | 'paid', purchase: OrderedPurchase }
  | { kind: 'earlier', purchase: OrderedPurchase, goods?: string }
  | { kind: 'noCoins' | 'refused', message: string }

/** Orders that are paid with coins are answered in an older form, too. */
type CreateReply = Envelope<CreatedOrder> & { data?: string, msg?: string }

const refused = (message?: string): NextStep => ({ kind: 'refused', message: message || '支付失败' })

/** `open`: the purchase as it stood before this try, which was made in `shop`. */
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

/** What WeChat's own channels need to know of the buyer; null when WeChat does not tell. */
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

/** Who buys without a login gets an account, the only way to what they pay for. */
async function keepAccount({ orderNo, orderId, payData, miniProgramParams }: CreatedOrder) {
  const { username, password = '' } = payData?.miniProgramParams ?? miniProgramParams ?? {}
  if (username && !$cache.isLoginSync()) await loginHelper.keepTempInfo({ username, password, orderid: orderNo || orderId })
}

/** Never tried again by itself: after a lost connection the order may be there, and paid with coins. */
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

/** A payment may come through after the last check, and who buys again must not pay twice. */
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
