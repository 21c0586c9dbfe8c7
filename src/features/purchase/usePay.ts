import { channelOf } from '@/api/orders'
import { PAY_CHANNELS } from '@/api/payChannels'
import { Pages } from '@/config/pages'
import { addQuery } from '@/shell/address'
import { hideLoading, showLoading, showToast } from '@/shell/notice'
import { onBackPress, onShow, onUnload, usePage } from '@/shell/page'
import type { PaymentPage } from '@/shell/payment'
import { globalData } from '@/utils/comm/core/globalData'
import { layer } from '@/utils/comm/core/layer'
import { route } from '@/utils/comm/core/route'
import { openPaymentPage } from './paymentPage'
import type { NextStep, OrderInfo } from './placeOrder'
import { placeOrder, shownPrice } from './placeOrder'
import type { ConfirmationEvents } from './useConfirmation'
import { READING_TIME, useConfirmation } from './useConfirmation'

/** The order that a page passes to `pay`. */
export interface PayInfo extends OrderInfo {
  /** The page itself opens the payment page, in its payment window. */
  isOpenPay?: boolean
}

interface PayEvents extends ConfirmationEvents {
  /** Called for orders with `isOpenPay`, which do not open the payment page here. */
  onPaymentPage: (page: PaymentPage) => void
}

/** Time in ms for which the back key cannot close the page while an order waits for its reply. */
const HOLDS_PAGE = 5000

/** Places an order, opens its payment page, and checks the payment when the order page shows again. */
export function usePay({ onPaymentPage, ...events }: PayEvents) {
  const page = usePage()
  const shop = addQuery(page.route, page.query)
  const { succeed, tellEarlier, expectPayment, ...confirmation } = useConfirmation(shop, events)
  let orderingSince: number | undefined
  /** The order that the user wants to pay after a recharge of coins. */
  let waiting: PayInfo | undefined

  function recharge(info: PayInfo) {
    if (!page.isTop()) return

    waiting = info
    const price = shownPrice(info) || ''
    route.toUrl(addQuery(Pages.COINS, { isBackPay: 1, price }), { isPreRep: false })
  }

  function handOver(payUrl: string, { orderData, isOpenPay }: PayInfo): boolean {
    const payApp = PAY_CHANNELS[channelOf(orderData)!]?.name ?? '支付应用'
    const paymentPage = { payUrl: addQuery(payUrl, { ts: Date.now() }), payApp }
    if (!isOpenPay) return openPaymentPage(paymentPage)

    onPaymentPage(paymentPage)
    return true
  }

  function goOn(next: NextStep, info: PayInfo): boolean {
    switch (next.kind) {
      case 'paid':
        succeed(next.purchase)
        return true
      case 'earlier':
        tellEarlier(next.purchase, next.goods)
        return true
      case 'confirm':
        void confirmation.check(next.purchase)
        return true
      case 'payPage':
        expectPayment(next.purchase)
        return handOver(next.payUrl, info)
      case 'noCoins':
        page.after(READING_TIME, () => recharge(info))
        showToast({ title: next.message, duration: READING_TIME, mask: true }) // the recharge is for these goods, so no others can be chosen now
        return false
      case 'refused':
        events.onOutdated()
    }
    layer.info(next.message)
    return false
  }

  /** Returns true when the order has been placed. Does nothing while another order is being placed or its result is shown. */
  async function pay(order: PayInfo | Promise<PayInfo | undefined>): Promise<boolean> {
    if (orderingSince || confirmation.outcome.value) return false

    orderingSince = Date.now()
    showLoading({ title: '请稍等', mask: true })
    const info = await order
    const next = info && !page.hasEnded && await placeOrder(info, shop)
    orderingSince = undefined
    if (page.hasEnded) return false // the next purchase page shows the result

    hideLoading()
    return !!next && goOn(next, info!)
  }

  onBackPress(source => source === 'key' && !!orderingSince && Date.now() - orderingSince < HOLDS_PAGE)

  onUnload(() => orderingSince && hideLoading())

  onShow(() => {
    const recharged = globalData.isAutoPay && waiting
    waiting = undefined
    globalData.isAutoPay = false
    if (recharged) void pay(recharged)
  })

  return { pay, ...confirmation }
}
