/** What the journeys do on any page of questions. */
import type { Phone } from './phone'
import { expect } from './phone'

export const button = ({ top }: Phone, name: string | RegExp) => top.getByRole('button', { name, exact: true })

/** Such as "2/20". */
export const expectPlace = ({ top }: Phone, place: string | RegExp) => expect(top.locator('.place')).toHaveText(place)

export async function jumpTo(phone: Phone, place: number) {
  await button(phone, '答题卡').click()
  await button(phone, String(place)).click()
  await expect(phone.top.getByRole('dialog')).toHaveCount(0)
}
