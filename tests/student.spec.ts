import { eq } from 'drizzle-orm'
import { WANG } from '../service/areas/account/samples'
import { LIN } from '../service/areas/promotion/studentSamples'
import { claimedCoupons, orders } from '../service/areas/purchase/tables'
import { wordDocument } from '../service/documents/writeDocument'
import { Exam, Lunwen } from '../src/api'
import { Pages } from '../src/config/pages'
import type { Phone } from './phone'
import { expect, test } from './phone'
import { go } from './taps'
import { fillInThesis, uploadThesis } from './thesisForm'

/** A button anywhere on the screen, also outside the page, such as in a modal. */
const anyButton = ({ page }: Phone, name: string) => page.getByRole('button', { name, exact: true })
const couponsOf = ({ service }: Phone, uid: number) =>
  service.rows(claimedCoupons).filter(coupon => coupon.uid === uid).map(({ couponId }) => couponId)

test('sells a thesis check only at a price that the user has seen', { tag: '@ios' }, async ({ phone, service }) => {
  await phone.open(Pages.MY_TAB)
  await phone.logIn('wangfang')
  await go(phone, '论文查重')
  await phone.expectAddress(Pages.THESIS_CHECK)
  await fillInThesis(phone)

  await anyButton(phone, '重新上传').click()
  await phone.top.getByLabel('论文作者').clear()
  await anyButton(phone, '确认付款').click()
  await expect(phone.top.getByLabel('论文作者')).toBeFocused()
  await phone.top.getByLabel('论文作者').fill('王芳')
  await anyButton(phone, '确认付款').click()
  await phone.expectNotice('您还未提交论文')

  await uploadThesis(phone, { name: '论文.docx', mimeType: 'application/zip', buffer: wordDocument(Array(300).fill('自己写的 十个字一行。')) })
  await expect(phone.top.getByText('共3000字')).toBeVisible()
  await expect(phone.top.getByText('应付：4.5元')).toBeVisible()
  service.reply(Lunwen.CALC_PRICE, { resultCode: 'BUSY', times: 1 })
  await phone.top.getByRole('radio', { name: '云溯' }).click()
  await expect(phone.top.getByText('价格获取失败')).toBeVisible()
  await anyButton(phone, '确认付款').click()
  await phone.expectNotice('请确认金额后再付款')
  await expect(phone.top.getByText('应付：11.4元')).toBeVisible()

  await anyButton(phone, '确认付款').click()
  await phone.expectAddress(Pages.THESIS_REPORTS)
  await expect(phone.top.getByRole('article')).toHaveText([/待检测.*云溯.*11.4学币/])
  service.db.update(orders).set({ payTime: Date.now() - 60_000 }).where(eq(orders.uid, WANG.uid)).run()
  await phone.top.getByRole('button', { name: '检测完成' }).click()
  await expect(phone.top.getByRole('article')).toHaveText([/检测完成.*重复率/])
})

test('loads more reports after a failure, and opens one', async ({ phone, page, service }) => {
  await phone.arriveAt(Pages.THESIS_REPORTS, { person: 'linxiao', from: Pages.MY_TAB })
  const cards = phone.top.getByRole('article')
  await expect(cards).toHaveCount(6)
  service.reply(Lunwen.GET_MY_REPROT, { resultCode: 'BUSY', times: 1 })
  await cards.last().getByRole('button').last().scrollIntoViewIfNeeded()
  await phone.top.getByText('加载失败，点击重试').dispatchEvent('click') // a normal click would scroll first, which alone loads the next page
  await expect(cards).toHaveCount(7)
  await expect(cards.last()).toContainText('还剩0天')

  const rate = await cards.first().locator('strong').innerText()
  await anyButton(phone, '下载报告').first().click()
  const opened = page.context().waitForEvent('page')
  await anyButton(phone, '同意').click()
  await expect((await opened).locator('.rate')).toContainText(rate)
})

test('certifies a student, and offers the gift on the bank tab', async ({ phone }) => {
  await phone.arriveAt(Pages.STUDENT_OFFER, { person: 'wangfang', subjectId: 1011, from: Pages.MY_TAB })
  await go(phone, '立即认证')
  await phone.top.getByLabel('链接地址：').fill('我的报告')
  await anyButton(phone, '马上提交').click()
  await phone.expectNotice('完整链接地址')
  await phone.top.getByLabel('链接地址：').fill('https://xueji.example/report?vcode=B1B2B3B4B5B6')
  await anyButton(phone, '马上提交').dblclick()
  await phone.expectAddress(Pages.MY_TAB)

  await phone.toUrl(Pages.BANK_TAB)
  await anyButton(phone, '领取学生专享礼包').click()
  await phone.expectNotice('领取成功')
  expect(couponsOf(phone, WANG.uid)).toEqual(expect.arrayContaining([71, 72]))
})

test('gives the user several coupons one after the other, also when one fails at first', async ({ phone, service }) => {
  await phone.arriveAt(Pages.BANK_TAB, { person: 'linxiao', subjectId: 1011, from: Pages.MY_TAB })
  await expect(anyButton(phone, '领取学生专享礼包')).toBeVisible()
  await phone.pressBack()

  service.reply(Exam.CONFIRM_INFO_SEND_USER, { resultCode: 'BUSY', resultMsg: '请稍后再试', times: 1 })
  await anyButton(phone, '领取课程优惠券').click()
  await phone.expectNotice('请稍后再试')
  await anyButton(phone, '领取课程优惠券').click()
  await anyButton(phone, '领取题库优惠券').click()
  await phone.expectAddress(`${Pages.MEMBERSHIP}?orderType=Exam`)
  expect(couponsOf(phone, LIN.uid)).toEqual([74, 73])
})
