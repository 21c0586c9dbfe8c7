import { eq } from 'drizzle-orm'
import { HAN } from '../service/areas/account/samples'
import { people, smsCodes } from '../service/areas/account/tables'
import { guideVotes } from '../service/areas/material/tables'
import { orders } from '../service/areas/purchase/tables'
import { Common } from '../src/api'
import { Exam } from '../src/api/exam'
import { Pages } from '../src/config/pages'
import type { Phone } from './phone'
import { expect, test } from './phone'
import { button, go } from './taps'

const BOOK = 1011001
const BOOK_TITLE = /施工管理》知识集锦/

const expectTitle = ({ top }: Phone, title: string) => expect(top.getByRole('heading', { level: 1 })).toHaveText(title)

async function swipeOn({ page, top }: Phone) {
  await top.locator('.chapter').hover({ position: { x: 320, y: 20 } })
  await page.mouse.down()
  await page.mouse.move(100, 100)
  await page.mouse.up()
}

test('sells a book when its free part ends, and keeps the place, the notes and the bookmarks of the reader', { tag: '@ios' }, async ({ phone, page }) => {
  await phone.arriveAt(Pages.BANK_TAB, { person: 'wangfang', subjectId: 1011 })
  await button(phone, '学习资料').click()
  await go(phone, BOOK_TITLE)
  await button(phone, /施工组织与进度$/).click()
  await button(phone, /进度控制$/).click()
  await go(phone, /进度检查与调整/)
  await expect(phone.top).toContainText('实际进度前锋线')
  await button(phone, '书签').click()
  await button(phone, '添加笔记').click()
  await page.getByLabel('笔记内容').fill('左拖后，右超前')
  await button(phone, '保存').click()
  await phone.expectNotice('新增成功')

  await swipeOn(phone)
  await go(phone, /^解锁$/)
  await button(phone, '立即开通').click()
  await phone.expectAddress(`${Pages.READER}?id=${BOOK}&chapterId=${BOOK}123`)
  await button(phone, '目录').click()
  await button(phone, /质量成本与安全$/).click()
  await button(phone, /质量控制$/).click()
  await button(phone, /施工质量验收.*可阅读/).click()
  await expectTitle(phone, '施工质量验收')
  await button(phone, '添加笔记').click()
  await page.getByLabel('笔记内容').fill('先划分检验批')
  await phone.pressBack()
  await swipeOn(phone)
  await expectTitle(phone, '质量管理体系')
  await button(phone, '添加笔记').click()
  await expect(page.getByLabel('笔记内容')).toHaveValue('')
  await phone.pressBack()
  await phone.restart()
  await expectTitle(phone, '质量管理体系')

  await phone.toUrl(Pages.MY_MATERIALS)
  await phone.expectAddress(Pages.MY_MATERIALS)
  await phone.restart()
  await go(phone, BOOK_TITLE)
  await go(phone, '继续阅读')
  await expectTitle(phone, '质量管理体系')
  await button(phone, '目录').click()
  const drawer = phone.panel('目录、笔记和书签')
  await drawer.getByRole('button', { name: '笔记' }).click()
  await drawer.getByText('进度检查与调整').click()
  await expect(drawer.getByText('左拖后，右超前')).toBeVisible()
  await drawer.getByRole('button', { name: '书签' }).click()
  await drawer.getByRole('button', { name: '进度检查与调整' }).click()
  await expect(button(phone, '书签').first()).toHaveAttribute('aria-pressed', 'true')

  await phone.top.getByRole('button', { name: '返回' }).click()
  await go(phone, '继续阅读')
  await expectTitle(phone, '进度检查与调整')
})

test('lets the user load materials and chapters again after a lost connection, and says that a material does not exist', async ({ phone }) => {
  await phone.loseNext(Exam.GET_MATERIAL_BY_ID)
  await phone.loseNext(Exam.GET_MATERIAL_TREE_BY_ID)
  await phone.arriveAt(`${Pages.READER}?id=${BOOK}`, { person: 'hanmeimei', subjectId: 1011 })

  await button(phone, '重新加载').click()
  await expect(button(phone, '目录')).toBeVisible()
  await button(phone, '重新加载').click()
  await expectTitle(phone, '导读')

  await phone.loseNext(Exam.GET_MATERIAL_TREE_BY_ID)
  await swipeOn(phone)
  await expect(button(phone, '重新加载')).toBeVisible()
  await expect(button(phone, '书签')).toBeDisabled()
  await expect(button(phone, '添加笔记')).toBeDisabled()
  await button(phone, '目录').click()
  await button(phone, /导读/).click()
  await expectTitle(phone, '导读')

  await phone.toUrl(`${Pages.MATERIAL}?id=7`)
  await phone.expectNotice('资料不存在')
  await expectTitle(phone, '导读')
})

for (const [page, address, end] of [
  ['a chapter', `${Pages.READER}?id=${BOOK}`, /字号和背景在右上角调整/],
  ['a text', `${Pages.READER}?id=1011101`, /只有压缩关键工作/],
  ['a question', `${Pages.BANK_QUESTION}?id=10111101&tclassId=1011`, '添加笔记'],
] as const) {
  test(`the last line of ${page} can be scrolled out from under a floating ad`, async ({ phone, service }) => {
    service.reply(Common.GET_BY_CODE, { model: [{ imgUrl: '/my/my_yqhy.png' }] })
    await phone.arriveAt(address, { person: 'hanmeimei', subjectId: 1011 })
    const ad = phone.top.getByRole('button', { name: '关闭广告' })
    await expect(ad).toBeVisible()
    await phone.top.getByText(end).hover()
    await phone.page.mouse.wheel(0, 10_000)
    await expect.poll(async () => {
      const [line, edge] = await Promise.all([phone.top.getByText(end).boundingBox(), ad.boundingBox()])
      return line!.y + line!.height <= edge!.y
    }).toBe(true)
  })
}

test('gives a locked account its file after an SMS code, and sends a printed book to the address of the buyer', async ({ phone, page, service }) => {
  service.db.update(people).set({ isLocked: true }).where(eq(people.uid, HAN.uid)).run()
  await phone.arriveAt(`${Pages.MATERIAL}?id=1011002`, { person: HAN.userName, subjectId: 1011 })
  await button(phone, '复制链接').click()
  await page.getByPlaceholder('请输入手机号').fill(HAN.phone)
  await button(phone, '获取验证码').click()
  await phone.expectNotice('短信发送成功')
  await page.getByPlaceholder('请输入短信验证码').fill(service.rows(smsCodes).at(-1)!.code)
  await button(phone, '确认').click()
  await phone.expectNotice('复制成功')

  await phone.toUrl(`${Pages.PRODUCT}?mainId=1011004&orderType=Ebook`)
  await expect(phone.top).toContainText('韩梅梅')
  await button(phone, '立即开通').click()
  await button(phone, /微信支付/).click()
  await expect.poll(() => service.rows(orders).at(-1)).toMatchObject({ lines: [{ productId: 1011004 }], address: { receiver: '韩梅梅' } })
})

test('lets the last friend who joins a group study its texts and export them as a PDF', async ({ phone, page }) => {
  await phone.arriveAt(`${Pages.MATERIAL_GROUP}?scene=actConfId%3D801`, { person: 'lixiaolei' })
  await button(phone, '立即参与拼团').click()
  await expect(phone.top).toContainText('拼团成功!')
  await go(phone, '立即查看')
  await expect(button(phone, /通关宝典：/)).toHaveCount(4)

  await phone.toUrl(`${Pages.POINT_MATERIALS}?loId=1011111`) // a knowledge point of the exam in the invitation
  await expect(phone.top).toContainText('已学：0/3')
  await go(phone, /通关宝典：/)
  await button(phone, '设为已学').click()
  await button(phone, '导出为PDF').click()
  const file = page.waitForResponse(/\.pdf\?key=/)
  await page.getByRole('button', { name: '同意' }).click()
  expect((await file).status()).toBe(200)
  await phone.top.getByRole('button', { name: '返回' }).click()
  await expect(phone.top).toContainText('已学：1/3')
})

test('opens other guides from a guide, and accepts a negative vote only with a reason', async ({ phone, page, service }) => {
  await phone.arriveAt(Pages.GUIDES, { person: 'lixiaolei', subjectId: 1011 })
  await button(phone, '政策变动').click()
  await expect(phone.top).toContainText('暂无数据')
  await go(phone, '指南导航')
  await go(phone, '准考证')
  await button(phone, '考场规则').click()
  await expect(phone.top).toContainText('考试当天带什么')

  await button(phone, '没有帮助').click()
  await button(phone, '提交反馈').click()
  await phone.expectNotice('反馈意见不能为空')
  await page.getByLabel('反馈意见').fill('没有说能不能带计算器')
  await button(phone, '提交反馈').click()
  await expect(button(phone, '没有帮助')).toHaveAttribute('aria-pressed', 'true')
  expect(service.rows(guideVotes)).toMatchObject([{ guideId: 10105, vote: 'DOWN', feedback: '没有说能不能带计算器' }])

  await button(phone, '指南导航').click()
  await phone.expectAddress(Pages.GUIDE_ENTRANCE)
})
