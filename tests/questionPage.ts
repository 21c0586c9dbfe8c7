/** Helpers for all pages that show questions. */
import type { Phone } from './phone'
import { expect } from './phone'
import { button } from './taps'

/** Turns off the settings panel, which otherwise opens with each page of questions. */
export const keepSettingsClosed = ({ page }: Phone) =>
  page.evaluate(() => examApp.$cache.setStorageSync('Exam.EXAM_TEST_SET', { isShowSet: 2 }))

export const option = ({ top }: Phone, at: number) => top.getByRole('radio').nth(at)

/** Checks the number of the current question and the number of all questions, such as "2/20". */
export const expectPlace = ({ top }: Phone, place: string | RegExp) => expect(top.locator('.place')).toHaveText(place)

export async function jumpTo(phone: Phone, place: number) {
  await button(phone, '答题卡').click()
  await button(phone, String(place)).click()
  await expect(phone.top.getByRole('dialog')).toHaveCount(0)
}
