import { User } from '../src/api/user'
import { Pages } from '../src/config/pages'
import { expect, test } from './phone'

const asks = { getUserInfo: () => examApp.$req.post(examApp.$api.User.GET_USER_INFO) }
const storedUser = () => examApp.$cache.getUserInfo()

test.beforeEach(({ phone }) => phone.open())

test('opens the login in place of a page that requires it', async ({ phone }) => {
  await phone.toUrl(Pages.ORDERS, { isLogin: 1 })
  await phone.expectAddress(Pages.LOGIN)
})

test('logs the user out and opens the login when the login has expired', async ({ phone, page }) => {
  await page.evaluate(() => examApp.$cache.setUserInfo({ userId: 7, userName: 'wang', token: 'long gone' }))
  const reply = await page.evaluate(asks.getUserInfo)
  expect(reply).toMatchObject({ resultMsg: '登录已失效', model: undefined })
  expect(await page.evaluate(storedUser)).toBeNull()
  await phone.expectAddress(Pages.LOGIN)
})

test('reports a lost connection without logging the user out', async ({ phone, page, service }) => {
  await phone.logIn('lixiaolei')
  service.reply(User.GET_USER_INFO, { isLost: true })
  const reply = await page.evaluate(asks.getUserInfo)
  expect(reply).toEqual({ resultCode: 'fails', resultMsg: '当前网络不可用，请检查网络设置' })
  expect(await page.evaluate(storedUser)).toMatchObject({ userName: 'lixiaolei' })
  await phone.expectAddress(Pages.SEARCH_TAB)
})

test('opens a web page inside the app, and returns with the back key', async ({ phone, page }) => {
  await phone.toUrl('USER')
  await expect(page.frameLocator('iframe').getByRole('heading').first()).toContainText('服务协议')
  await phone.pressBack()
  await expect(page.getByRole('navigation')).toBeVisible()
})

test('asks before it opens another app, and restarts on the return if a restart is due', async ({ phone, page }) => {
  // a restart that is due waits until the user returns to the app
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

test('stays usable without the service', async ({ phone, page, service }) => {
  const about = Pages.ABOUT
  await phone.toUrl(about) // loads the files of this page, which the service delivers too
  await phone.expectAddress(about)
  await phone.pressBack()
  await expect(page).toHaveTitle('搜题')

  await service.stop()
  await phone.toUrl(about)
  await expect(phone.top).toContainText('版本号')
  expect(await page.evaluate(asks.getUserInfo)).toMatchObject({ resultCode: 'fails' })
})
