import { messages } from '../service/areas/mine/tables'
import { notes } from '../service/areas/paper/tables'
import { Exam } from '../src/api'
import type { Phone } from './phone'
import { expect, test } from './phone'
import { go, path } from './taps'

const MY_TAB = '/pages/main/my/index/index'
const LIU = 1019

async function enter(phone: Phone, entry: string | RegExp, name = 'liuyang') {
  await phone.open(MY_TAB)
  await phone.logIn(name)
  await phone.standIn(1011)
  await go(phone, entry)
}

const tap = ({ top }: Phone, name: string) => top.getByRole('button', { name, exact: true }).first().click()

async function visit(phone: Phone, name: string | RegExp, page: string) {
  const from = path(phone)
  await go(phone, name)
  expect(path(phone)).toContain(page)
  await phone.pressBack()
  await expect.poll(() => path(phone)).toBe(from)
}

test('an order that was given up is paid later, and a joint membership is activated', async ({ phone, page }) => {
  await enter(phone, '我的订单')
  await tap(phone, '激活联合会员')
  await page.getByPlaceholder('请输入您的会员平台账号').fill(' liu@example.cn ')
  await tap(phone, '确认激活')
  await expect(phone.notice('两次输入的账号不一致')).toBeVisible()
  await page.getByPlaceholder('请再次输入账号确认').fill('liu@example.cn')
  await tap(phone, '确认激活')
  await expect(phone.top.getByRole('button', { name: '联合会员激活中' })).toBeDisabled()

  await tap(phone, '课程')
  await tap(phone, '继续支付')
  await phone.panel('请确认选择').getByRole('button', { name: '支付宝支付' }).click()
  await page.frameLocator('iframe').getByRole('button', { name: '支付', exact: true }).click()
  await page.frameLocator('iframe').getByRole('button', { name: '返回应用' }).click()
  await expect(phone.top.getByRole('article').filter({ hasText: 'KC202601925' })).toContainText(/已支付.*到期：/)

  await tap(phone, '资料')
  await expect(phone.top.getByRole('article')).toContainText('待发货')
  await visit(phone, '请选择收货地址', 'addressList')
})

test('a code opens the bank of the subject that its holder chooses', async ({ phone, page }) => {
  await enter(phone, '兑换码', 'lixiaolei')
  await phone.top.getByLabel('兑换码', { exact: true }).fill('TK30-7M2Q-9XFD')
  await tap(phone, '确认')
  await tap(phone, '确定兑换')
  await expect(phone.notice('请选择科目')).toBeVisible()
  await page.getByPlaceholder('搜索科目名称').fill('二级建造师 法规')
  await page.getByRole('list', { name: '搜索建议' }).getByRole('button').first().click()
  await expect(phone.panel('选择科目')).toContainText(/已选：.*建设工程法规及相关知识/)
  await tap(phone, '确定兑换')
  await phone.expectAddress('/pages/main/main/index/index')
  await expect(phone.top.getByText(/法规/).first()).toBeVisible()
})

test('what was collected leads back to its place, and can be given up', async ({ phone, service }) => {
  await enter(phone, '我的收藏')
  await visit(phone, /^1\./, 'searchDetail')
  service.reply(Exam.COLLECT_CLASS_LIST, { resultCode: 'ERROR', times: 1 })
  await tap(phone, '题库')
  await tap(phone, '加载失败，点击重试')
  await visit(phone, /^1\./, 'askInfo')
  await tap(phone, '课程')
  await visit(phone, '节课', '/course/main/detail')
  await tap(phone, '资料')
  await visit(phone, '立即查看', 'handout')
  await phone.top.getByRole('button', { name: '取消收藏' }).first().press('Enter')
  await expect(phone.top.getByRole('button', { name: '立即查看' })).toHaveCount(3)
})

test('a note that is deleted in a search is gone from all notes too', async ({ phone, service }) => {
  service.db.insert(notes).values({ id: 1, uid: LIU, type: 'ShiTi', dataId: 10111101, tclassId: 1011, content: '最早的一条' }).run()
  await enter(phone, '题库笔记')
  await expect(phone.top.getByText('共14条笔记')).toBeVisible()
  await phone.top.getByRole('textbox').fill('最早')
  await tap(phone, '查找')
  await expect(phone.top.getByText('共1条笔记')).toBeVisible()
  await tap(phone, '删除')
  await tap(phone, '确定')
  await expect(phone.top.getByText('共0条笔记')).toBeVisible()
  await tap(phone, '清空')
  await expect(phone.top.getByText('共13条笔记')).toBeVisible()
})

test('unread messages are all listed, though each page leaves the unread when it shows', async ({ phone, service }) => {
  service.db.insert(messages).values(Array.from({ length: 23 }, (_, at) => ({ uid: 1001, msgGroup: 'sys', content: `第${at}条` }))).run()
  await enter(phone, /^消息/, 'lixiaolei')
  await tap(phone, '未读')
  await go(phone, '系统通知')
  await expect(async () => {
    await phone.top.getByText(/^第\d+条$/).last().evaluate(last => last.scrollIntoView())
    await expect(phone.top.getByText(/^第\d+条$/)).toHaveCount(23, { timeout: 500 })
  }).toPass()
  await expect.poll(() => service.rows(messages).filter(({ uid, isRead }) => uid === 1001 && !isRead)).toEqual([])
  await phone.pressBack()
  await expect(phone.top.getByText('暂无消息')).toBeVisible()
})
