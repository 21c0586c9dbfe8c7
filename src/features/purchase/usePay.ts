import { channelOf } from '@/api/orders'
import { PAY_CHANNELS } from '@/api/payChannels'
import { Pages } from '@/config/pages'
import { addQuery } from '@/shell/address'
import { hideLoading, showLoading } from '@/shell/notice'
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

/** One purchase, as its page hands it over. */
export interface PayInfo extends OrderInfo {
  /** The page sends the user to the payment page by itself, through its payment window. */
  isOpenPay?: boolean
}

interface PayEvents extends ConfirmationEvents {
  /** With `isOpenPay`, in place of opening the page. */
  onPaymentPage: (page: PaymentPage) => void
}

/** For so long the back key waits for the reply to an order, so that it finds its page. */
const HOLDS_PAGE = 5000

/** The road of a purchase: the order, its payment, and the check when the page shows again. */
export function usePay({ onPaymentPage, ...events }: PayEvents) {
  const page = usePage()
  const shop = addQuery(page.route, page.query)
  const { succeed, tellEarlier, expectPayment, ...confirmation } = useConfirmation(shop, events)
  let orderingSince: number | undefined
  let hasLeft = false
  /** What the user recharges coins for. */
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
        break
      case 'refused':
        events.onOutdated()
    }
    layer.info(next.message)
    return false
  }

  /** True when the order is on its way. While one is being placed or told of, nothing happens. */
  async function pay(info: PayInfo): Promise<boolean> {
    if (orderingSince || confirmation.outcome.value) return false

    orderingSince = Date.now()
    showLoading({ title: '请稍等', mask: true })
    const next = await placeOrder(info, shop)
    orderingSince = undefined
    if (hasLeft) return false // the next purchase page tells what has come of it

    hideLoading()
    return goOn(next, info)
  }

  onBackPress(source => source === 'key' && !!orderingSince && Date.now() - orderingSince < HOLDS_PAGE)

  onUnload(() => {
    hasLeft = true
    if (orderingSince) hideLoading()
  })

  onShow(() => {
    const recharged = globalData.isAutoPay && waiting
    waiting = undefined
    if (recharged) {
      globalData.isAutoPay = false
      void pay(recharged)
    }
  })

  return { pay, ...confirmation }
}
