import { User } from '../src/api/user'
import { Pages } from '../src/config/pages'
import { expect, test } from './phone'

const asks = { getUserInfo: () => examApp.$req.post(examApp.$api.User.GET_USER_INFO) }
const storedUser = () => examApp.$cache.getUserInfo()

test.beforeEach(({ phone }) => phone.open())

test('a logged-out user gets the login in place of a page that needs one', async ({ phone }) => {
  await phone.toUrl(Pages.ORDERS, { isLogin: 1 })
  await phone.expectAddress(Pages.LOGIN)
})

test('an expired login ends with a word and the login page', async ({ phone, page }) => {
  await page.evaluate(() => examApp.$cache.setUserInfo({ userId: 7, userName: 'wang', token: 'long gone' }))
  const reply = await page.evaluate(asks.getUserInfo)
  expect(reply).toMatchObject({ resultMsg: '登录已失效', model: undefined })
  expect(await page.evaluate(storedUser)).toBeNull()
  await phone.expectAddress(Pages.LOGIN)
})

test('a lost connection is said and logs nobody out', async ({ phone, page, service }) => {
  await page.evaluate(() => examApp.$cache.setUserInfo({ userId: 7, userName: 'wang', token: 'mine' }))
  service.reply(User.GET_USER_INFO, { isLost: true })
  const reply = await page.evaluate(asks.getUserInfo)
  expect(reply).toEqual({ resultCode: 'fails', resultMsg: '当前网络不可用，请检查网络设置' })
  expect(await page.evaluate(storedUser)).toMatchObject({ token: 'mine' })
  await phone.expectAddress(Pages.SEARCH_TAB)
})

test('a web page opens in its container, and back returns', async ({ phone, page }) => {
  await phone.toUrl('USER')
  await expect(page.frameLocator('iframe').getByRole('heading').first()).toContainText('服务协议')
  await phone.pressBack()
  await expect(page.getByRole('navigation')).toBeVisible()
})

test('leaving for another app asks first, and the page shows again on the way back', async ({ phone, page }) => {
  // a restart that is due happens when the app shows again
  await page.evaluate(() => {
    examApp.$cache.setHotCache(false)
    document.title = 'before'
  })
  await phone.toUrl('wxxcx://id:gh_1|path:pages/index?a=1|type:0')
  await page.getByRole('alertdialog').getByRole('button', { name: '同意' }).click()
  const weChat = phone.panel('微信')
  await expect(weChat).toContainText('pages/index?a=1')
  await weChat.getByRole('button', { name: /返回|回到/ }).click()
  await expect(page).toHaveTitle('搜题')
})

test('a service that is away leaves the app usable', async ({ phone, page, service }) => {
  const about = Pages.ABOUT
  await phone.toUrl(about) // here the service also brings the app's files
  await phone.expectAddress(about)
  await phone.pressBack()
  await expect(page).toHaveTitle('搜题')

  await service.stop()
  await phone.toUrl(about)
  await expect(phone.top).toContainText('版本号')
  expect(await page.evaluate(asks.getUserInfo)).toMatchObject({ resultCode: 'fails' })
})
