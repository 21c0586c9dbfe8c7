import { LI } from '../service/areas/account/samples'
import { letters } from '../service/areas/app/tables'
import { switches } from '../service/areas/mine/tables'
import { User } from '../src/api'
import { Pages } from '../src/config/pages'
import { expect, test } from './phone'

test('shows the data of the current user, and sends visitors to the login', async ({ phone, page, service, browser }) => {
  await phone.open(Pages.MY_TAB)
  await phone.top.getByRole('region', { name: '通用功能' }).getByRole('button', { name: '邀请好友' }).click()
  await phone.top.getByRole('button', { name: '微信好友' }).click()
  await page.getByRole('button', { name: '同意' }).click()
  const friend = await browser.newPage()
  await friend.goto((await phone.panel('微信').getByLabel('好友收到的链接').textContent())!)
  await friend.getByRole('link').click()
  await expect(friend.getByRole('button', { name: '拍照搜题' })).toBeVisible()
  await friend.close()
  await phone.panel('微信').getByRole('button', { name: '发送' }).click()

  await phone.top.getByRole('button', { name: '我的订单' }).click()
  await phone.expectAddress(Pages.LOGIN)
  await phone.logIn('hanmeimei')
  let answer!: () => void
  service.reply(User.GET_USER_INFO, { delay: new Promise<void>(resolve => answer = resolve) })
  await phone.pressBack()
  await expect(phone.top.getByRole('button', { name: '消息，有未读' })).toBeVisible()
  const menu = phone.top.getByRole('region', { name: '我的课程' })
  const before = await menu.boundingBox()
  answer()
  await expect(phone.top.getByText(/剩余\d+次/)).toBeVisible()
  await expect(phone.top.getByText('开通立享搜题特权')).toBeHidden()
  expect((await menu.boundingBox())!.y).toBeLessThan(before!.y) // the strip of the offer has closed

  await page.getByRole('button', { name: '搜题', exact: true }).click()
  await phone.logIn('lixiaolei')
  service.reply(User.GET_USER_INFO, { isLost: true })
  await page.getByRole('button', { name: '我的', exact: true }).click()
  await expect(phone.top.getByRole('button', { name: 'lixiaolei' })).toBeVisible()
  await expect(phone.top.getByText(/剩余\d+次/)).toBeHidden()
  await expect(phone.top.getByText('开通立享搜题特权')).toBeHidden() // the app does not know whether this user has a card

  service.reply(User.GET_USER_INFO)
  await page.getByRole('button', { name: '搜题', exact: true }).click()
  await page.getByRole('button', { name: '我的', exact: true }).click()
  await expect(phone.top.getByText('开通立享搜题特权')).toBeVisible()

  service.reply(User.GET_USER_INFO, { model: LI, extraInfoMap: { isAskMember: 'true', askCount: '0' } })
  await phone.restart()
  await expect(phone.top.getByText('剩余0次')).toBeVisible()
  service.reply(User.GET_USER_INFO, { isLost: true })
  await phone.restart()
  await expect(phone.top.getByText('开通立享搜题特权')).toBeVisible() // as before, since this user's card has no searches left
})

test('turns a switch on after a double tap, sends feedback once, and logs out without a network', async ({ phone, service }) => {
  await phone.open(Pages.MY_TAB)
  await phone.page.waitForFunction(() => localStorage.app_comm_info)
  await phone.logIn('lixiaolei')
  service.reply(User.GET_APP_SEND_STATE_IS_OPEN, { isLost: true })
  await phone.top.getByRole('button', { name: '设置' }).first().click()

  const messages = phone.top.getByRole('switch', { name: '接收消息通知' })
  await expect(messages).not.toBeChecked()
  await messages.click()
  await expect(messages).toBeChecked()

  const offers = phone.top.getByRole('switch', { name: '接收优惠活动通知' })
  await offers.evaluate((control: HTMLElement) => [control.click(), control.click()])
  await expect(offers).toBeChecked()
  expect(service.rows(switches)).toMatchObject([{ wantsOffers: true }])

  await phone.toUrl(Pages.FEEDBACK)
  await phone.top.getByLabel('反馈内容').fill('希望增加\n夜间 模式')
  await phone.restart()
  await phone.top.getByRole('radio', { name: '功能建议' }).click()
  await phone.top.getByRole('button', { name: '提交' }).dblclick()
  await phone.expectAddress(Pages.SETTINGS)
  expect(service.rows(letters).filter(({ kind }) => kind === 'SUGGEST')).toMatchObject([{ content: '希望增加\n夜间 模式' }])

  service.reply(User.LOGOUT, { isLost: true })
  await phone.top.getByRole('button', { name: '退出当前账号' }).click()
  await expect(phone.top.getByRole('button', { name: '登录 / 注册' })).toBeVisible()
})
