import { findCourse } from '../service/areas/course/rights'
import { courseNotes, studiedLessons } from '../service/areas/course/tables'
import { LI, ZHAO } from '../service/areas/account/samples'
import { Coupon } from '../src/api/coupon'
import { Course } from '../src/api/course'
import { Pages } from '../src/config/pages'
import { confirmPayment, giveCoins, lastOrder } from './paying'
import type { Phone } from './phone'
import { expect, test } from './phone'
import { buttonWith, go } from './taps'

const LECTURES = findCourse(101101)

const lessonRow = (phone: Phone, name: string) => buttonWith(phone, new RegExp(`^${name} \\d\\d:`))
const isPlaying = ({ page }: Phone) => page.locator('video').evaluateAll(all => (all as HTMLVideoElement[]).some(video => !video.paused && video.currentTime > 0))

async function openTab(phone: Phone, userName?: string) {
  await phone.open()
  await phone.standIn(1011)
  if (userName) await phone.logIn(userName)
  await phone.page.getByText('课程', { exact: true }).click()
  await phone.expectAddress(Pages.COURSE_TAB)
}

async function tapTo(phone: Phone, name: string | RegExp, address: string) {
  await go(phone, name)
  expect(phone.page.url()).toContain(address)
}

test('plays a free lesson, and a locked one after the user has bought the combo with a coupon', { tag: '@both' }, async ({ phone, service }) => {
  giveCoins(phone, ZHAO.uid, 100_000)
  const [trial, , , locked] = LECTURES.lessons
  await openTab(phone, 'zhaomin')
  await tapTo(phone, LECTURES.name, Pages.COURSE)
  await buttonWith(phone, '免费试看').click()
  await expect.poll(() => isPlaying(phone)).toBe(true)
  await expect(lessonRow(phone, trial.name)).toHaveAccessibleName(/正在播放/)
  await expect(buttonWith(phone, '本节笔记')).toHaveCount(0)

  await buttonWith(phone, '第二节').click()
  await tapTo(phone, new RegExp(`^${locked.name}.*未解锁`), 'orderPay?orderType=Course&courseId=101101')
  expect(await isPlaying(phone)).toBe(false)
  await phone.pressBack()
  await phone.expectAddress(`${Pages.COURSE}?id=101101`)
  await phone.pressBack()
  await phone.expectAddress(Pages.COURSE_TAB)

  await tapTo(phone, /^课程套餐$/, 'packageList')
  await tapTo(phone, '《施工管理》全程套餐', 'package/package')
  let answer = () => {}
  service.reply(Coupon.GET_USER_COUPONS, { delay: new Promise<void>(resolve => answer = resolve), times: 1 })
  await tapTo(phone, '立即购买', 'buy/buy')
  await buttonWith(phone, '立即支付').click()
  if (phone.os === 'android') await buttonWith(phone, '微信支付').click()
  await phone.expectNotice('请稍等')
  answer()
  await expect(phone.top.getByText(phone.os === 'ios' ? '实付：269学币' : '实付：269元')).toBeVisible()
  if (phone.os === 'android') {
    await confirmPayment(phone)
    await phone.panel('微信支付').getByRole('button', { name: '返回应用' }).first().click()
  }
  await phone.expectAddress(`${Pages.COMBO}?id=1011`)
  expect(lastOrder(phone)).toMatchObject({ status: 'PAYED', amount: 26900 })

  await tapTo(phone, '开始学习', 'myCourse')
  await expect(phone.top.getByText('共3门课程')).toBeVisible()
  await tapTo(phone, '继续学习', Pages.COURSE)
  await buttonWith(phone, `继续学习（${trial.name}）`).click()
  await phone.page.setViewportSize({ width: 812, height: 375 }) // the phone is turned on its side
  await buttonWith(phone, '第二节').click()
  await lessonRow(phone, locked.name).click()
  await expect(phone.page.locator('video')).toBeInViewport({ ratio: 1 })
  await expect.poll(() => service.rows(studiedLessons).filter(({ uid }) => uid === ZHAO.uid).map(({ lessonId }) => lessonId)).toContain(locked.id)
  await expect.poll(() => isPlaying(phone)).toBe(true)
})

test('keeps a typed note when the next lesson starts and when saving fails, then lists the note and deletes it', async ({ phone, page, service }) => {
  const { name, lessons: [first, second] } = findCourse(101102)
  await openTab(phone, 'lixiaolei')
  await tapTo(phone, name, Pages.COURSE)
  await expect(phone.top.getByText(first.name)).toBeAttached() // the lessons are on the hidden tab
  await buttonWith(phone, '开始学习').click()
  await buttonWith(phone, '本节笔记').click()
  await buttonWith(phone, '添加笔记').click()
  await phone.top.getByRole('textbox').fill('单选题占一半以上')

  await expect.poll(() => isPlaying(phone)).toBe(true)
  await page.locator('video').evaluate((video: HTMLVideoElement) => video.currentTime = video.duration)
  await expect.poll(() => service.rows(studiedLessons)).toContainEqual(expect.objectContaining({ uid: LI.uid, lessonId: second.id }))

  await phone.loseNextReply(Course.ADD_NOTE)
  await buttonWith(phone, '提交').click()
  await phone.expectNotice('当前网络不可用')
  await buttonWith(phone, '提交').click()
  await phone.expectNotice('添加笔记成功')

  await phone.toUrl(Pages.COURSE_NOTES)
  await expect(phone.top.getByRole('article')).toContainText(`单选题占一半以上视频：${first.name}`)
  await phone.top.getByText('单选题占一半以上').dragTo(phone.top.getByText('单选题占一半以上'), { sourcePosition: { x: 300, y: 10 }, targetPosition: { x: 100, y: 10 } })
  await buttonWith(phone, '删除').click()
  await buttonWith(phone, '确定').click()
  await expect(phone.top.getByText('暂无笔记')).toBeVisible()
  expect(service.rows(courseNotes).filter(({ uid }) => uid === LI.uid)).toEqual([])
})

test('says that a course no longer exists, and loads a course again after a failure', async ({ phone }) => {
  await phone.open(`${Pages.COURSE}?id=7`)
  await expect(phone.top.getByText('课程不存在或已下架')).toBeVisible()

  await phone.loseNext(Course.DETAIL)
  await phone.toUrl(`${Pages.COURSE}?id=${LECTURES.id}`)
  await buttonWith(phone, '重新加载').click()
  await expect(buttonWith(phone, '免费试看')).toBeVisible()
})

test('continues the list of courses after a failed page, searches for courses, and filters combos by class', async ({ phone, page }) => {
  const rows = phone.top.locator('.cover-row')
  await openTab(phone)
  await tapTo(phone, '更多', 'courseList')
  await expect(rows).toHaveCount(10)
  await phone.loseNext(Course.GET_COURSE_LIST)
  await rows.last().scrollIntoViewIfNeeded()
  await buttonWith(phone, '加载失败，点击重试').click()
  await expect(phone.top.getByText('亲，到底了')).toBeVisible()
  await expect(phone.top.getByText(`(${await rows.count()})`)).toBeVisible()

  await tapTo(phone, '搜索感兴趣的课程', 'searchList')
  await phone.top.getByRole('textbox').fill('护士 冲刺')
  await page.keyboard.press('Enter')
  await expect(rows).toHaveCount(2)
  await buttonWith(phone, '清空').click()
  await expect(buttonWith(phone, '删除 护士 冲刺')).toBeVisible()

  await phone.toUrl(Pages.PACKAGES)
  await tapTo(phone, '切换分类', 'classChoice')
  await phone.top.getByRole('radio', { name: '财会金融' }).click()
  await buttonWith(phone, '确认选择').click()
  await expect(phone.top.getByRole('heading', { name: '财会金融' })).toBeVisible()
  await expect(buttonWith(phone, /门课程/)).toHaveCount(3)
})
