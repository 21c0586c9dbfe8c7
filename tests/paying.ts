/** What the journeys do wherever something is bought. */
import { orders, recharges } from '../service/areas/purchase/tables'
import type { Phone } from './phone'
import { expect } from './phone'

/** Study coins, in fen, with which iOS pays at once. */
export const giveCoins = ({ service }: Phone, uid: number, amount = 1_000_000) =>
  service.db.insert(recharges).values({ orderId: 'XB1', uid, amount }).run()

export const lastOrder = ({ service }: Phone) => service.rows(orders).at(-1)

/** Its box closes by itself. */
export const expectPaid = ({ payOutcomes }: Phone) => payOutcomes.expect('支付成功')

/** What the played payment app shows. */
export const paymentApp = ({ page }: Phone) => page.frameLocator('iframe')

/** The buyer stays in the payment app. */
export async function confirmPayment(phone: Phone) {
  await paymentApp(phone).getByRole('button', { name: '支付', exact: true }).click()
  await expect(paymentApp(phone).getByText('支付成功')).toBeVisible()
}

export async function payAndReturn(phone: Phone) {
  await confirmPayment(phone)
  await paymentApp(phone).getByRole('button', { name: '返回应用' }).click()
}

/** From the sheet of channels through the payment app, and back. */
export async function payByWeChat(phone: Phone) {
  await phone.page.getByRole('button', { name: '微信支付' }).click()
  await payAndReturn(phone)
}
