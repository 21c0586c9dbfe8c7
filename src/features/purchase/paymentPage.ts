import type { BusEvents } from '@/shell/bus'
import { onBus } from '@/shell/bus'
import type { PaymentPage } from '@/shell/payment'
import { startPayment } from '@/shell/payment'
import { globalData } from '@/utils/comm/core/globalData'
import { layer } from '@/utils/comm/core/layer'

/** Sends the user to pay; the page with the order asks for its status when it shows again. False for a bad address. */
export function openPaymentPage(page: PaymentPage): boolean {
  globalData.goPay = startPayment(page)
  if (!globalData.goPay) layer.info('支付失败')
  return globalData.goPay
}

type PaymentEvent = { [Name in keyof BusEvents]: BusEvents[Name] extends PaymentPage ? Name : never }[keyof BusEvents]

/** All that the payment window of a page does: it opens the payment pages that the page sends it. */
export function usePaymentWindow(event: PaymentEvent) {
  onBus(event, page => void openPaymentPage(page)) // a listener of its own: another such page may stay
}
