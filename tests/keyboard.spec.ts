import { Pages } from '../src/config/pages'
import { Glimpses } from './glimpses'
import { expect, test } from './phone'
import { keepSettingsClosed, option } from './questionPage'
import { button, buttonWith, tabButton } from './taps'

test.use({ hasTouch: false })

test('keeps the focus inside a sheet, turns its wheels by keys and mouse, and closes only the sheet on Escape', async ({ phone, page }) => {
  const { keyboard, mouse } = page
  await phone.arriveAt(Pages.STUDY_PLAN, { person: 'zhaomin', subjectId: 1011 })
  const opener = buttonWith(phone, '请选择学习时间')
  await opener.focus()
  await keyboard.press('Enter')

  const [hours, minutes] = [0, 1].map(at => phone.top.getByRole('dialog').locator('.van-picker-column').nth(at))
  await keyboard.press('Tab')
  await expect(hours).toBeFocused()
  const hour = Number(await hours.getAttribute('aria-label'))
  await keyboard.press(hour < 12 ? 'ArrowDown' : 'ArrowUp')
  await expect(hours).toHaveAccessibleName(String(hour < 12 ? hour + 1 : hour - 1).padStart(2, '0'))

  const minute = Number(await minutes.getAttribute('aria-label'))
  await minutes.hover()
  await mouse.wheel(0, minute < 30 ? 100 : -100)
  await expect(minutes).toHaveAccessibleName(String(minute < 30 ? minute + 1 : minute - 1).padStart(2, '0'))

  for (let stop = 0; stop < 4; stop++) await keyboard.press('Tab') // over the minutes and two buttons, back to the hours
  await expect(hours).toBeFocused()

  await keyboard.press('Escape')
  await expect(phone.top.getByRole('dialog')).toHaveCount(0)
  await expect(opener).toBeFocused()
  await keyboard.press('Escape')
  await phone.expectAddress(Pages.STUDY_PLAN)
})

test('moves the focus to a new page and back to the button that opened it, and tells the result of an answer', async ({ phone, page }) => {
  const told = new Glimpses(page, '.told')
  await told.watch()
  await phone.open()
  await phone.logIn('hanmeimei')
  await tabButton(phone, '我的').press('Enter')
  await button(phone, '兑换码').press('Enter')
  await expect(page.getByRole('region', { name: '兑换码' })).toBeFocused()
  await phone.pressBack()
  await expect(button(phone, '兑换码')).toBeFocused()

  await keepSettingsClosed(phone)
  await phone.toUrl(`${Pages.SEQUENCE}?tclassId=1011`)
  await option(phone, 0).press('Enter')
  await told.expect('回答错误，参考答案 B，我的答案 A')
  await expect(option(phone, 0)).toBeFocused()
})

test('moves the focus to the results of a search, and from the button "查看答案" to the answer', async ({ phone, page }) => {
  const { keyboard } = page
  await phone.arriveAt(Pages.TEXT_SEARCH, { person: 'hanmeimei' })
  await keyboard.type('工程施工质量验收的最小单位是')
  await keyboard.press('Enter')
  await expect(page.getByRole('region', { name: '搜索结果' })).toBeFocused()

  await keyboard.press('Tab')
  await expect(button(phone, '查看答案').first()).toBeFocused()
  await keyboard.press('Enter')
  await button(phone, '我知道了').press('Enter')
  await expect(phone.top.locator(':focus')).toContainText('检验批是施工过程中')
})

test('closes a full-screen picture on a click and on Escape', async ({ phone, page }) => {
  const blocked: string[] = []
  page.on('console', message => message.text().includes('Content Security Policy') && blocked.push(message.text()))
  page.once('filechooser', chooser => chooser.setFiles('samples/question.jpg'))
  await phone.arriveAt('/sub/souti/main/wantFeed/wantFeed', { person: 'hanmeimei' })
  await button(phone, /添加图片/).click()
  await page.getByRole('alertdialog').getByRole('button', { name: '确定' }).click()
  await phone.panel('系统').getByRole('button', { name: '允许' }).click()

  const picture = page.locator('.van-image-preview img')
  for (const leave of [() => picture.click(), () => page.keyboard.press('Escape')]) {
    await phone.top.getByRole('img', { name: '图片1' }).click()
    await expect(picture).toBeVisible()
    await leave()
    await expect(picture).toHaveCount(0)
  }
  expect(blocked).toEqual([])
})
