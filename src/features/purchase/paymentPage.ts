import type { BusEvents } from '@/shell/bus'
import { onBus } from '@/shell/bus'
import type { PaymentPage } from '@/shell/payment'
import { startPayment } from '@/shell/payment'
import { globalData } from '@/utils/comm/core/globalData'
import { layer } from '@/utils/comm/core/layer'

/** Opens the payment page. The order page checks the payment when it shows again. Returns false if the address is not valid. */
export function openPaymentPage(page: PaymentPage): boolean {
  globalData.goPay = startPayment(page)
  if (!globalData.goPay) layer.info('支付失败')
  return globalData.goPay
}

type PaymentEvent = { [Name in keyof BusEvents]: BusEvents[Name] extends PaymentPage ? Name : never }[keyof BusEvents]

/** Makes a page's payment window open the payment pages that the page sends to it. */
export function usePaymentWindow(event: PaymentEvent) {
  onBus(event, page => void openPaymentPage(page)) // a new function each time: if two windows shared one, closing the first would also remove it for the second
}
