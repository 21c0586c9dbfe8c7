import type { Locator } from '@playwright/test'
import { Pages } from '../src/config/pages'
import { expect, test } from './phone'
import { expectPlace, keepSettingsClosed, option } from './questionPage'
import { button } from './taps'

// a window of a computer, with the app in its middle
test.use({ hasTouch: false, viewport: { width: 1440, height: 900 } })

test('selects the text of a question with its options, and turns to the next question on a drag from an option', async ({ phone, page }) => {
  // `hover` waits until the page has slid in
  const dragToLeft = async (from: Locator, to: Locator) => {
    const { height } = (await from.boundingBox())!
    await from.hover({ position: { x: 340, y: height - 12 } })
    await page.mouse.down()
    await to.hover({ position: { x: 100, y: 20 } })
    await page.mouse.up()
  }
  await phone.open()
  await phone.logIn('hanmeimei')
  await keepSettingsClosed(phone)
  await phone.toUrl(`${Pages.SEQUENCE}?tclassId=1011`)
  await expectPlace(phone, /^1\//)

  await dragToLeft(phone.top.locator('.stem'), option(phone, 0))
  expect(await page.evaluate(() => getSelection()!.toString())).toContain('A、')
  await dragToLeft(option(phone, 1), option(phone, 1))
  await expectPlace(phone, /^2\//)
  await button(phone, '上一题').click()
  await expectPlace(phone, /^1\//)
  await expect(phone.top.getByRole('radio', { checked: true })).toHaveCount(0)
})

test('scrolls a new page by keys and by the wheel beside the app, but not while a dialog covers the page', async ({ phone, page }) => {
  await phone.arriveAt(`${Pages.MANAGE_WRONG_QUESTIONS}?tclassId=1011`, { person: 'hanmeimei', subjectId: 1011 })
  const scrolled = () => phone.top.locator('.scroll-box').evaluate(({ scrollTop }) => scrollTop)
  await button(phone, '删除').hover() // waits until the page has slid in
  await page.keyboard.press('PageDown')
  await expect.poll(scrolled).toBeGreaterThan(0)
  await page.keyboard.press('Home')
  await expect.poll(scrolled).toBe(0)

  await phone.top.locator('.wrong-row').first().click()
  await page.mouse.move(100, 450)
  await page.mouse.wheel(0, 100)
  await expect.poll(scrolled).toBe(100)
  await button(phone, '删除').click()
  await expect(phone.top.getByRole('dialog')).toBeVisible()
  const before = await scrolled() // the button is in a bar that sticks to the page, so the click may have scrolled it
  await page.mouse.move(100, 450)
  await page.mouse.wheel(0, 100)
  await page.keyboard.press('Escape')
  await expect(phone.top.getByRole('dialog')).toHaveCount(0)
  await page.mouse.wheel(0, 100)
  await expect.poll(scrolled).toBe(before + 100)
})

test('shows no frame around a button that was clicked, also after typing on the page that it opened', async ({ phone, page }) => {
  await phone.arriveAt(Pages.MY_TAB, { person: 'hanmeimei' })
  await button(phone, '兑换码').click()
  await phone.top.getByRole('textbox').pressSequentially('KC')
  await phone.pressBack()
  await expect(button(phone, '兑换码')).toBeFocused()
  await expect(page.locator(':focus-visible')).toHaveCount(0)
})
