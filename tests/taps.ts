/** Helpers that find and tap things on any page. */
import type { Phone } from './phone'
import { expect } from './phone'

/** The address of the top page, without its query. */
export const path = ({ page }: Phone) => new URL(page.url()).hash.slice(1).split('?')[0]

/** The button with exactly this name. */
export const button = ({ top }: Phone, name: string | RegExp) => top.getByRole('button', { name, exact: true })

/** A button whose name contains these words, such as a card or a row. */
export const buttonWith = ({ top }: Phone, words: string | RegExp) => top.getByRole('button', { name: words })

export const tabButton = ({ page }: Phone, name: string) => page.getByRole('navigation').getByRole('button', { name, exact: true })

/** Ticks the box under a form that accepts the terms. */
export const agree = ({ top }: Phone) => top.getByRole('checkbox').filter({ visible: true }).click()

/** Taps a button that opens another page or closes its own, and waits until the next page has loaded. */
export async function go(phone: Phone, name: string | RegExp) {
  await phone.comeToRest()
  const target = buttonWith(phone, name).first()
  const from = await target.evaluateHandle(button => button.closest('.page')!)
  await target.click()
  await expect.poll(() => from.evaluate(page => !page.isConnected || page.matches('.covered')), {
    intervals: [20, 50, 100],
    message: `"${name}" should leave its page`,
  }).toBe(true)
  await phone.comeToRest()
}

/** Taps the arrows in the title bars until this page is on top. */
export async function goBackTo(phone: Phone, page: string) {
  await phone.comeToRest()
  while (path(phone) !== page) await go(phone, /^返回$/)
}
