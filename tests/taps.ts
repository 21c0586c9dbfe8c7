import type { Phone } from './phone'
import { expect } from './phone'

export const path = ({ page }: Phone) => new URL(page.url()).hash.slice(1).split('?')[0]

/** A tap right after a move counts as a double tap, so this taps a button until the page is left. */
export async function go(phone: Phone, name: string | RegExp) {
  const from = path(phone)
  const target = phone.top.getByRole('button', { name }).first()
  await target.waitFor()
  await expect(async () => {
    if (path(phone) !== from) return

    // held fast before the address is looked at again: the next page may have a button of the same name
    const button = await target.elementHandle({ timeout: 1000 })
    if (path(phone) === from) await button!.click({ timeout: 3000 })
    expect(path(phone)).not.toBe(from)
  }).toPass({ intervals: [200] })
}

/** From the sheet of channels through the payment app, and back. */
export async function payByWeChat({ page }: Phone) {
  await page.getByRole('button', { name: '微信支付' }).click()
  await page.frameLocator('iframe').getByRole('button', { name: '支付', exact: true }).click()
  await page.frameLocator('iframe').getByRole('button', { name: '返回应用' }).click()
}
