import { ref } from 'vue'
import type { PayChannel } from '@/api/orders'
import { isPaid } from '@/api/orders'
import { addQuery } from '@/shell/address'
import { hideLoading, showLoading } from '@/shell/notice'
import { onBackPress, onLoad, onShow, usePage } from '@/shell/page'
import type { PaymentPage } from '@/shell/payment'
import { globalData } from '@/utils/comm/core/globalData'
import { layer } from '@/utils/comm/core/layer'
import { route } from '@/utils/comm/core/route'
import { openPaymentPage } from './paymentPage'
import type { NextStep, OrderInfo } from './placeOrder'
import { channelOf, placeOrder, readStatus, refused, shownPrice } from './placeOrder'
import type { PlacedOrder } from './purchase'
import { keepPurchase, readPurchase } from './purchase'

/** One purchase, as its page hands it over. */
export interface PayInfo extends OrderInfo {
  /** The page sends the user to the payment page by itself, through its payment window. */
  isOpenPay?: boolean
}

interface PayEvents {
  onComplete: (orderId: string) => void
  /** The user has closed the box that tells of a failure. */
  onClose: () => void
  /** The service has refused the order: what the page offers may be out of date. */
  onRefuse: () => void
  /** With `isOpenPay`, in place of opening the page. */
  onPaymentPage: (page: PaymentPage) => void
}

const CHECKS = 5
const CHECK_EVERY = 1000
const READING_TIME = 1500

const APPS: Partial<Record<PayChannel, string>> = { WXH5: '微信支付', ALIPAYH5: '支付宝' }

/** The road of a purchase: the order, its payment, and the check when the page shows again. */
export function usePay({ onComplete, onClose, onRefuse, onPaymentPage }: PayEvents) {
  const page = usePage()
  /** "earlier": an order from before is paid; "unknown": no answer came, so that the payment may have been made. */
  const box = ref<'load' | 'paid' | 'earlier' | 'fail' | 'unknown'>()
  let isOrdering = false
  let checked: PlacedOrder
  let paid: PlacedOrder | undefined
  /** What the user recharges coins for. */
  let waiting: PayInfo | undefined

  function succeed(order: PlacedOrder, outcome: 'paid' | 'earlier' = 'paid') {
    keepPurchase(null)
    paid = order
    box.value = outcome
    page.after(READING_TIME, complete)
  }

  /** Who is elsewhere by then gets to it on the way back. */
  function complete() {
    if (!paid || !page.isTop()) return

    const { orderId } = paid
    paid = undefined
    box.value = undefined
    onComplete(orderId)
  }

  async function check(order: PlacedOrder) {
    checked = order
    box.value = 'load'
    globalData.goPay = false
    for (let checks = 1; ; checks++) {
      const { status } = await readStatus(order)
      if (isPaid({ status })) return succeed(order)
      if (checks === CHECKS) {
        box.value = status ? 'fail' : 'unknown'
        globalData.goPay = !status // the next show asks again
        return
      }
      await new Promise<void>(resolve => page.after(CHECK_EVERY, resolve))
    }
  }

  /** A payment may come through after the last check, and who buys again must not pay twice. */
  async function placeOnce(info: PayInfo): Promise<NextStep> {
    const { order } = readPurchase()
    if (!order) return placeOrder(info)

    const { status, isLost, message } = await readStatus(order)
    if (isPaid({ status })) return { kind: 'earlier', order }
    return isLost ? refused(message) : placeOrder(info)
  }

  function recharge(info: PayInfo) {
    if (!page.isTop()) return

    waiting = info
    const price = shownPrice(info) || ''
    route.toUrl(addQuery('/sub/my_info/main/studyCoin/studyCoin', { isBackPay: 1, price }), { isPreRep: false })
  }

  /** True when the order is on its way. While one is being placed, nothing happens. */
  async function pay(info: PayInfo): Promise<boolean> {
    if (isOrdering) return false

    isOrdering = true
    showLoading({ title: '请稍等', mask: true })
    const next = await placeOnce(info)
    hideLoading()
    isOrdering = false

    switch (next.kind) {
      case 'paid':
      case 'earlier':
        succeed(next.order, next.kind)
        return true
      case 'confirm':
        void check(next.order)
        return true
      case 'payPage': {
        const payApp = APPS[channelOf(info.orderData)!] ?? '支付应用'
        const paymentPage = { payUrl: addQuery(next.payUrl, { ts: Date.now() }), payApp }
        if (!info.isOpenPay) return openPaymentPage(paymentPage)

        onPaymentPage(paymentPage)
        return true
      }
      case 'noCoins':
        page.after(READING_TIME, () => recharge(info))
        break
      case 'refused':
        onRefuse()
    }
    layer.info(next.message)
    return false
  }

  function close() {
    box.value = undefined
    onClose()
  }

  onBackPress(source => source === 'key' && isOrdering) // so that the reply finds its page

  /** The phone may have ended the app while the user paid. Who has not paid hears nothing. */
  onLoad(async () => {
    const { order } = readPurchase()
    if (!order || globalData.goPay) return

    const isPaidNow = isPaid(await readStatus(order))
    if (isPaidNow && readPurchase().order) succeed(order, 'earlier')
  })

  onShow(() => {
    complete()
    const { order } = readPurchase()
    if (order && globalData.goPay) void check(order)
    const recharged = globalData.isAutoPay && waiting
    waiting = undefined
    if (recharged) {
      globalData.isAutoPay = false
      void pay(recharged)
    }
  })

  return { box, pay, close, checkAgain: () => check(checked) }
}
