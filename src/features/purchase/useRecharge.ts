import { Order, Xuebi } from '@/api'
import { isPaid } from '@/api/orders'
import type { CoinProduct, CoinReceipt } from '@/api/xuebi'
import { useBusy } from '@/composables/useBusy'
import { isUnanswered } from '@/composables/useRecord'
import { brand } from '@/config/brand'
import { siteConfig } from '@/config/siteConfig'
import { submit } from '@/features/account/submit'
import { requestPayment } from '@/shell/coinStore'
import { hideLoading, showLoading } from '@/shell/notice'
import { usePage } from '@/shell/page'
import { vitalRecords } from '@/shell/vitalRecords'
import { $cache } from '@/utils/cache/userCache'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'

const CHECKS = 9
const CHECK_EVERY = 1000

const UNPAID = { CANCELLED: '', FAILED: '支付未完成，请重试', NO_STORE: '当前设备暂不支持充值' }

const tell = (content: string) => layer.showModal({ title: '提示', content, showCancel: false })

/**
 * Recharges coins: places an order, buys in the phone's store, sends the receipt, and checks that the coins are booked. As long as
 * a reply is missing, the phone keeps the receipt, and sends it again instead of buying more. A call without a product never buys.
 */
export function useRecharge(onBooked: () => void) {
  const page = usePage()

  /** Returns the store's receipt, or undefined if the user has not paid. */
  async function buy({ price, code: productId }: CoinProduct): Promise<CoinReceipt | undefined> {
    const order = (await submit(Xuebi.CREATE_XUEBI_ORDER, { num: price }, { loading: '' }))?.model
    if (!order || !page.isTop()) return undefined

    const bought = await requestPayment({ productId, orderId: String(order.orderId) })
    if (bought.code !== 'SUCCESS') {
      if (UNPAID[bought.code]) layer.info(UNPAID[bought.code])
      return undefined
    }

    showLoading({ title: '充值中，请稍等', mask: true })
    const { transactionId, receiptData } = bought.data
    return { orderId: order.orderNo, productid: productId, transactionId, transactionReceipt: receiptData }
  }

  /** The checks stop when the page is closed. */
  async function waitForCoins(orderId: string) {
    for (let check = 1; ; check++) {
      const reply = await $req.post(Order.GET_ORDER_STATUS, { orderId })
      if (isPaid(reply.model ?? undefined)) return 'booked'
      if (check === CHECKS) return isUnanswered(reply) ? 'unknown' : 'accepted'

      await new Promise<void>(resolve => page.after(CHECK_EVERY, resolve))
    }
  }

  async function send(receipt: CoinReceipt): Promise<'booked' | 'accepted' | 'refused' | 'unknown'> {
    const endpoint = siteConfig.payHost + Xuebi.CALL_BACK as typeof Xuebi.CALL_BACK
    const reply = await $req.post(endpoint, { ...receipt, noSign: true })
    hideLoading()
    if (isUnanswered(reply)) return 'unknown'
    if (reply.resultCode !== 'SUCCESS') return 'refused'
    return waitForCoins(receipt.orderId)
  }

  return useBusy(async (product?: CoinProduct) => {
    const recordName = `coin_receipt_${$cache.getUserId()}` // the login may expire before the coins are booked
    const receipt = vitalRecords.get<CoinReceipt | null>(recordName) ?? (product && await buy(product))
    if (!receipt) return

    vitalRecords.set(recordName, receipt)
    const result = await send(receipt)
    if (result !== 'unknown') vitalRecords.set(recordName, null)

    if (result === 'booked') onBooked()
    else if (result === 'refused') await tell(`抱歉，充值${brand.coinName}失败，请联系客服处理`)
    else await tell(`付款已完成，请勿重复支付。联网后重新打开${brand.coinName}页面，会自动到账；如仍未到账，请联系客服`)
  })
}
