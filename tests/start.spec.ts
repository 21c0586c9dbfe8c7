import { expect, test } from './phone'

const TABS = { 搜题: '/pages/main/souti/index/index', 刷题: '/pages/main/main/index/index', 课程: '/pages/main/course/index/index', 我的: '/pages/main/my/index/index' }

test('the app starts on the search tab, and each tab opens', async ({ phone, page }) => {
  await phone.open()
  for (const [name, address] of Object.entries(TABS)) {
    await page.getByRole('navigation').getByRole('button', { name }).click()
    await phone.expectAddress(address)
    await expect(page.getByRole('navigation').getByRole('button', { name })).toHaveAttribute('aria-current', 'page')
  }
})

test('back from a deep stack returns page by page', async ({ phone, page }) => {
  await phone.open()
  const addresses = [TABS['搜题'], '/sub/my/main/about/about', '/sub/my/main/coupon/coupon?idx=1', '/sub/my/main/coupon/coupon?idx=2']
  for (const address of addresses.slice(1)) await phone.toUrl(address)
  await phone.expectAddress(addresses[3])

  await phone.pressBack()
  await phone.expectAddress(addresses[2])
  await phone.pressBack()
  await phone.expectAddress(addresses[1])
  await phone.pressBack()
  await phone.expectAddress(addresses[0])
  await expect(page.getByRole('navigation')).toBeVisible()
})
