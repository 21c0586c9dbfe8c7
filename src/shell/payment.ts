import { shallowRef } from 'vue'
import { isWebAddress } from './address'
import { coverPages, setAway } from './stack'

/** The page on which an order is paid for, in the payment app that it belongs to. */
export interface PaymentPage {
  payUrl: string
  /** Such as "微信支付". */
  payApp: string
}

/** What stands over the app in the place of a payment app. */
export const openPayment = shallowRef<PaymentPage>()

let uncover = () => {}

/**
 * Hands the user over to the payment app; false for anything but a web address. As on a phone, nobody says how it
 * went: the page behind only shows again.
 */
export function startPayment(page: PaymentPage): boolean {
  if (!isWebAddress(page.payUrl)) return false

  uncover()
  uncover = coverPages(endPayment)
  openPayment.value = page
  setAway('payment', true)
  return true
}

/** The user comes back to the app, whatever they did. */
export function endPayment() {
  uncover()
  openPayment.value = undefined
  setAway('payment', false)
}
