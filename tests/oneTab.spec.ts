import type { Page } from '@playwright/test'
import { expect, test } from './phone'

const ELSEWHERE = '应用已在另一个窗口打开'

const takeOver = (tab: Page) => tab.getByRole('button', { name: '在这里继续使用' }).click()
const userOf = (tab: Page) => tab.evaluate(() => examApp.$cache.getUserInfo()?.userName)

async function expectApp(app: Page, other: Page) {
  await expect(app.locator('.page').first()).toBeVisible()
  await expect(other.getByRole('heading', { name: ELSEWHERE })).toBeVisible()
}

test.use({ isPlainHttp: true })

test('runs in one tab at a time, and continues with the same login when the other tab takes over', async ({ phone, page, context }) => {
  await phone.open()
  await phone.logIn('lixiaolei')
  const second = await context.newPage()
  await second.goto(page.url())
  await expectApp(page, second)

  await takeOver(second)
  await expectApp(second, page)
  expect(await userOf(second)).toBe('lixiaolei')
  await second.evaluate(() => examApp.$cache.loginOut())

  await takeOver(page)
  await expectApp(page, second)
  expect(await userOf(page)).toBeUndefined()
})

test('starts after a tab has crashed', async ({ phone, page }) => {
  await page.addInitScript(() => localStorage.setItem('phone_running', '1'))
  await phone.open()
  await expect(phone.top).toBeVisible()
})
