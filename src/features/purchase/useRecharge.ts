import { Order, Xuebi } from '@/api'
import { isPaid } from '@/api/orders'
import type { CoinProduct } from '@/api/xuebi'
import { useBusy } from '@/composables/useBusy'
import { brand } from '@/config/brand'
import { siteConfig } from '@/config/siteConfig'
import { submit } from '@/features/account/submit'
import { requestPayment } from '@/shell/coinStore'
import { hideLoading, showLoading } from '@/shell/notice'
import { usePage } from '@/shell/page'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'
import { sendReceipt } from './receipts'

const CHECKS = 9
const CHECK_EVERY = 1000

const UNPAID = { CANCELLED: '', FAILED: '支付未完成，请重试', NO_STORE: '当前设备暂不支持充值' }

const tellFailure = (name: string) => layer.showModal({ title: '提示', content: `抱歉，充值${name}失败，请联系客服处理`, showCancel: false })

/** Recharges coins: places an order, buys in the phone's store, sends the receipt, and checks that the coins are booked. */
export function useRecharge(onBooked: () => void) {
  const page = usePage()

  /** The checks stop when the page is closed. */
  async function isBooked(orderId: string) {
    for (let check = 1; ; check++) {
      if (isPaid(await $req.getData(Order.GET_ORDER_STATUS, { orderId }) ?? undefined)) return true
      if (check === CHECKS) return false

      await new Promise<void>(resolve => page.after(CHECK_EVERY, resolve))
    }
  }

  return useBusy(async ({ price, code: productId }: CoinProduct) => {
    const order = (await submit(Xuebi.CREATE_XUEBI_ORDER, { num: price }, { loading: '' }))?.model
    if (!order || !page.isTop()) return

    const bought = await requestPayment({ productId, orderId: String(order.orderId) })
    if (bought.code !== 'SUCCESS') {
      if (UNPAID[bought.code]) layer.info(UNPAID[bought.code])
      return
    }

    showLoading({ title: '充值中，请稍等', mask: true })
    const { transactionId, receiptData } = bought.data
    const isTaken = await sendReceipt({ orderId: order.orderNo, productid: productId, transactionId, transactionReceipt: receiptData })
    hideLoading()

    if (!isTaken) await tellFailure(brand.coinName)
    else if (await isBooked(order.orderNo)) onBooked()
    else await tellFailure(siteConfig.appName)
  })
}
