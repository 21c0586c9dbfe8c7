import type { BusEvents } from '@/shell/bus'
import { onBus } from '@/shell/bus'
import type { PaymentPage } from '@/shell/payment'
import { startPayment } from '@/shell/payment'
import { globalData } from '@/utils/comm/core/globalData'
import { layer } from '@/utils/comm/core/layer'

/** Sends the user to pay; the page with the order asks for its status when it shows again. */
export function openPaymentPage(page: PaymentPage) {
  globalData.goPay = startPayment(page)
  if (!globalData.goPay) layer.info('支付失败')
}

type PaymentEvent = { [Name in keyof BusEvents]: BusEvents[Name] extends PaymentPage ? Name : never }[keyof BusEvents]

/** All that the payment window of a page does: it opens the payment pages that the page sends it. */
export const usePaymentWindow = (event: PaymentEvent) => onBus(event, openPaymentPage)
