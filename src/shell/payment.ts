import { shallowRef } from 'vue'
import { isWebAddress } from './address'
import { coverPages, setAway } from './stack'

/** The web page where an order is paid, and the name of the payment app that it stands for. */
export interface PaymentPage {
  payUrl: string
  /** For example "微信支付". */
  payApp: string
}

/** The payment page that covers the app, if one is open. */
export const openPayment = shallowRef<PaymentPage>()

let uncover = () => {}

/**
 * Opens the payment page. Returns false if its address is not a web address. As on a phone, the app is not told whether
 * the user has paid: its page only shows again.
 */
export function startPayment(page: PaymentPage): boolean {
  if (!isWebAddress(page.payUrl)) return false

  uncover()
  uncover = coverPages(endPayment)
  openPayment.value = page
  setAway('payment', true)
  return true
}

/** Brings the user back to the app, whether they have paid or not. */
export function endPayment() {
  uncover()
  openPayment.value = undefined
  setAway('payment', false)
}
