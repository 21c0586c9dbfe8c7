/** What a finger finds and does on any page. */
import type { Phone } from './phone'
import { expect } from './phone'

/** The address of the page before the user, without its query. */
export const path = ({ page }: Phone) => new URL(page.url()).hash.slice(1).split('?')[0]

/** The button of exactly this name. */
export const button = ({ top }: Phone, name: string | RegExp) => top.getByRole('button', { name, exact: true })

/** One that says this among other things, such as a card or a row. */
export const buttonWith = ({ top }: Phone, words: string | RegExp) => top.getByRole('button', { name: words })

export const tabButton = ({ page }: Phone, name: string) => page.getByRole('navigation').getByRole('button', { name, exact: true })

/** Ticks the terms under a form. */
export const agree = ({ top }: Phone) => top.getByRole('checkbox').filter({ visible: true }).click()

/** A tap right after a move counts as a double tap, so this taps a button until the page is left. */
export async function go(phone: Phone, name: string | RegExp) {
  const from = path(phone)
  const target = buttonWith(phone, name).first()
  await target.waitFor()
  await expect(async () => {
    if (path(phone) !== from) return

    // held fast before the address is looked at again: the next page may have a button of the same name
    const held = await target.elementHandle({ timeout: 1000 })
    if (path(phone) === from) await held!.click({ timeout: 3000 })
    expect(path(phone)).not.toBe(from)
  }).toPass({ intervals: [200] })
}
