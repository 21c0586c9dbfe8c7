import { eq } from 'drizzle-orm'
import { HAN, LI, WANG, ZHAO } from '../service/areas/account/samples'
import { people, smsCodes } from '../service/areas/account/tables'
import { answers, helps } from '../service/areas/paper/tables'
import { papersOf, PaperType, questionsIn } from '../service/content/papers'
import { Common } from '../src/api/common'
import { Exam } from '../src/api/exam'
import { isWritten } from '../src/api/question'
import { Pages } from '../src/config/pages'
import type { Phone } from './phone'
import { expect, test } from './phone'
import { buttonWith } from './taps'

const [free, forMembers, , , , last] = papersOf(1011, { type: PaperType.mock })

const cell = ({ top }: Phone, number: number) => top.getByRole('button', { name: String(number), exact: true })
const expectTurned = ({ page }: Phone, isTurned: boolean) => expect(page.locator('.phone.landscape')).toHaveCount(Number(isTurned))

test('shows an exam in landscape, and its report in portrait', { tag: '@both' }, async ({ phone, service }) => {
  const questions = questionsIn(forMembers)
  const written = questions.findIndex(({ type }) => isWritten(type))
  service.reply(Common.GET_BY_CODE, { model: [{ imgUrl: '/my/my_yqhy.png' }] }) // the room can be used beside a floating ad
  await phone.arriveAt(Pages.EXAM_ROOM, { person: HAN.userName, subjectId: 1011 })
  await buttonWith(phone, '登录').tap()
  await expectTurned(phone, true)
  await buttonWith(phone, '开始考试').tap()
  await buttonWith(phone, forMembers.name).tap()

  await phone.top.getByRole('radio').first().tap()
  await cell(phone, written + 1).tap()
  await buttonWith(phone, '确认').tap()
  await phone.expectNotice('请输入答案')
  await phone.top.getByPlaceholder('请在此作答').fill('关键线路')
  await buttonWith(phone, '确认').tap()

  service.reply(Exam.FINISH, { resultCode: 'ERROR', resultMsg: '请稍后再交', times: 1 })
  await buttonWith(phone, '交 卷').tap()
  await expect(phone.panel('提示')).toContainText('您还存在未答完的试题：2,3,')
  await buttonWith(phone, '我要交卷').tap()
  await buttonWith(phone, '确 定').tap()
  await phone.expectNotice('请稍后再交')
  await buttonWith(phone, '确 定').tap()
  await expect(phone.top).toContainText(`未答题数：${questions.length - 2}`)
  expect(service.rows(answers).slice(-2)).toMatchObject([{ answer: ['A'] }, { answer: ['关键线路'] }])

  await buttonWith(phone, '进测试报告查看详情').tap()
  await expect(buttonWith(phone, '查看答案解析')).toBeVisible()
  await expectTurned(phone, false)
  await phone.top.getByRole('button', { name: '返回', exact: true }).tap()
  await expect(buttonWith(phone, '开始考试')).toBeVisible()
  await expectTurned(phone, true)
  await phone.pressBack()
  await expectTurned(phone, false)
})

test('offers to save the answers when the user leaves an exam, and continues with them the next time', async ({ phone }) => {
  await phone.arriveAt(`${Pages.EXAM_ROOM}?stepNo=2`, { person: HAN.userName, subjectId: 1011 })
  const choosePaper = async () => {
    await buttonWith(phone, '开始考试').tap()
    await buttonWith(phone, forMembers.name).tap()
  }
  await choosePaper()
  await phone.top.getByRole('radio').first().tap()
  await phone.restart()
  await expect(phone.top.getByRole('radio').first()).toBeVisible()
  await phone.pressBack()
  await buttonWith(phone, '下次继续').tap()
  await expectTurned(phone, false)

  await phone.toUrl(`${Pages.EXAM_ROOM}?stepNo=2`)
  await choosePaper()
  await buttonWith(phone, '继续答题').tap()
  await cell(phone, 1).tap()
  await expect(phone.top.getByRole('radio').first()).toBeChecked()
})

test('starts the clock also after an account was unlocked, and hands in the paper when the time is up', async ({ phone, service, page }) => {
  service.db.update(people).set({ isLocked: true }).where(eq(people.uid, HAN.uid)).run()
  await page.clock.install()
  await phone.arriveAt(`${Pages.EXAM_DESK}?paperId=${free.id}`, { person: HAN.userName, subjectId: 1011 })
  await phone.top.getByLabel('手机号').fill(HAN.phone)
  await buttonWith(phone, '验证码').click()
  await expect.poll(() => service.rows(smsCodes)).toHaveLength(1)
  await phone.top.getByLabel('短信验证码').fill(service.rows(smsCodes)[0].code)
  await buttonWith(phone, '确 定').click()

  await expect(phone.top.getByRole('timer')).toBeVisible()
  await page.clock.runFor(free.minutes * 60_000)
  await expect(phone.top).toContainText(`答卷用时：${free.minutes}分钟`)
})

test('opens the free paper when two friends have joined, and sells the other papers in portrait', async ({ phone, service, page }) => {
  await phone.arriveAt(`${Pages.EXAM_ROOM}?stepNo=2`, { person: LI.userName, subjectId: 1011 })
  await buttonWith(phone, '开始考试').click()
  await buttonWith(phone, free.name).click()
  await expect(phone.panel('组队解锁')).toContainText('还差 2 人')
  await buttonWith(phone, '待邀请').first().click()

  // the page is turned, so in the window its row of papers runs from top to bottom
  await buttonWith(phone, forMembers.name).hover()
  const { x, y } = (await buttonWith(phone, forMembers.name).boundingBox())!
  await page.mouse.down()
  await page.mouse.move(x + 50, y - 600, { steps: 4 })
  await page.mouse.up()
  await expect(buttonWith(phone, last.name)).toBeInViewport()
  await buttonWith(phone, last.name).click()
  await buttonWith(phone, '购买题库').click()
  await expect(buttonWith(phone, '立即购买')).toBeEnabled()
  await expectTurned(phone, false)
  await phone.pressBack()
  await buttonWith(phone, '残忍放弃').click()
  await expectTurned(phone, true)

  for (const friend of [WANG, ZHAO]) {
    await phone.logIn(friend.userName)
    const joined = page.waitForResponse(`**/${Exam.ACTIVITY_HELP}`)
    await phone.toUrl(`${Pages.EXAM_ROOM}?stepNo=2&helpId=${service.rows(helps).at(-1)!.id}`, { gtype: 1 })
    await joined
  }
  await buttonWith(phone, '开始考试').click()
  await buttonWith(phone, free.name).click()
  await phone.expectAddress(`${Pages.EXAM_DESK}?paperId=${free.id}`)
})
