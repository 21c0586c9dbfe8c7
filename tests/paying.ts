/** Helpers for all tests that buy something. */
import { orders, recharges } from '../service/areas/purchase/tables'
import type { Phone } from './phone'
import { expect } from './phone'

/** Gives the user study coins, which pay for orders on iOS. The amount is in fen. */
export const giveCoins = ({ service }: Phone, uid: number, amount = 1_000_000) =>
  service.db.insert(recharges).values({ orderId: 'XB1', uid, amount }).run()

export const lastOrder = ({ service }: Phone) => service.rows(orders).at(-1)

/** Checks that the app has reported a successful payment, also if the dialog has already closed. */
export const expectPaid = ({ payOutcomes }: Phone) => payOutcomes.expect('支付成功')

/** The content of the imitated payment app. */
export const paymentApp = ({ page }: Phone) => page.frameLocator('iframe')

/** Pays, and stays in the payment app. */
export async function confirmPayment(phone: Phone) {
  await paymentApp(phone).getByRole('button', { name: '支付', exact: true }).click()
  await expect(paymentApp(phone).getByText('支付成功')).toBeVisible()
}

export async function payAndReturn(phone: Phone) {
  await confirmPayment(phone)
  await paymentApp(phone).getByRole('button', { name: '返回应用' }).click()
}

/** Chooses WeChat in the sheet with the ways to pay, pays, and returns to the app. */
export async function payByWeChat(phone: Phone) {
  await phone.page.getByRole('button', { name: '微信支付' }).click()
  await payAndReturn(phone)
}
