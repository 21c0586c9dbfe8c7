import { eq } from 'drizzle-orm'
import { HAN, WANG } from '../service/areas/account/samples'
import { ownQuestionsOf } from '../service/areas/paper/questions'
import { answers, papers, tests } from '../service/areas/paper/tables'
import { papersOf, PaperType } from '../service/content/papers'
import { questionsOf } from '../service/content/pool'
import { Exam } from '../src/api/exam'
import { isWritten, QuestionType } from '../src/api/question'
import { Pages } from '../src/config/pages'
import type { Phone } from './phone'
import { expect, test } from './phone'
import { expectPlace, jumpTo, keepSettingsClosed, option } from './questionPage'
import { button, buttonWith, go } from './taps'

const PAPER = 77

/** "B" is right; "A" and "C" of three options each; a case. */
const [SINGLE, TWO_GROUPS, OF_CASE] = [10111101, 10121201, 10112205]
const SEVERAL = questionsOf(1011).find(({ type }) => type === QuestionType.multiple)!.id
const [WRITTEN, OTHER_WRITTEN] = questionsOf(1011).filter(({ type, material }) => isWritten(type) && !material).map(({ id }) => id)

const addressOf = (mode: number) => `${Pages.TEST}?id=${PAPER}&type=4&testType=4&mode=${mode}`

const handedIn = ({ service }: Phone) => service.rows(answers).filter(({ testType }) => testType === 4)

/** Han sits a paper of these questions. The settings panel stays closed unless the settings say otherwise. */
async function sit(phone: Phone, questionIds: number[], mode: number, settings: object = { isShowSet: 2 }) {
  phone.service.db.insert(papers).values({ id: PAPER, uid: HAN.uid, tclassId: 1011, name: '练习', testType: 4, questionIds }).run()
  await phone.open(Pages.ABOUT)
  await phone.logIn(HAN.userName)
  await phone.page.evaluate((settings) => {
    examApp.$cache.setStorageSync('Exam.EXAM_TEST_SET', settings)
    examApp.$cache.setStorageSync('Exam.TEST_FIRST_MATERIAL', 1)
  }, settings)
  await phone.toUrl(addressOf(mode))
  await expectPlace(phone, `1/${questionIds.length}`)
}

test('an exam loses no answer to a lost network, an app that was ended, or an expired login', async ({ phone, service, page }) => {
  await sit(phone, [SINGLE, TWO_GROUPS], 1, { isShowSet: 2, isAutoNext: true })
  await option(phone, 1).click()
  await expectPlace(phone, '2/2')
  await option(phone, 0).click()
  await option(phone, 5).click()

  await phone.restart()
  await expect(phone.top.getByRole('radio', { checked: true })).toHaveText([/^A/, /^C/])

  service.reply(Exam.FINISHI_TEMP, { isLost: true })
  await phone.pressBack()
  await button(phone, '下次继续').click()
  await phone.expectNotice('答题记录将稍后自动同步')
  await phone.expectAddress(Pages.ABOUT)
  await phone.toUrl(`${addressOf(1)}&testId=${service.rows(tests).at(-1)!.id}`)
  await expect(phone.top).toContainText('获取试卷失败')
  await phone.pressBack()
  service.reply(Exam.FINISHI_TEMP)
  await phone.standIn(1011)
  await phone.toUrl(Pages.TEST_RECORDS)
  await go(phone, '继续答题')
  await expect(phone.top.getByRole('radio', { checked: true })).toHaveText([/^A/, /^C/])

  service.reply(Exam.FINISH, { resultCode: 'NOT_LOGIN', times: 1 })
  await button(phone, '下一题').click()
  await button(phone, '立即交卷').click()
  await phone.expectAddress(Pages.LOGIN)
  await phone.logIn(HAN.userName)
  await phone.pressBack()
  await button(phone, '下一题').click()
  await button(phone, '立即交卷').click()

  await expect(page).toHaveURL(/testReport\?testId=/)
  expect(handedIn(phone)).toMatchObject([{ answer: ['B'], isRight: true }, { answer: ['A', 'C'], isRight: true }])
  await phone.pressBack()
  await phone.expectAddress(Pages.TEST_RECORDS)
})

test('a text counts as it stands in the field, can be corrected while the exam runs, and outlives a look at the answers', async ({ phone, service }) => {
  await sit(phone, [WRITTEN, OTHER_WRITTEN], 2)
  const field = phone.top.getByPlaceholder('在此输入答案')
  await field.fill('写错了')
  await button(phone, '取消').click()
  await phone.restart()
  await expect(field).toHaveValue('')
  await field.fill('先写一半')
  await phone.restart()
  await phone.top.getByRole('tab', { name: '背题' }).click()
  await phone.pressBack()
  await button(phone, '下次继续').click()
  await phone.expectAddress(Pages.ABOUT)
  await phone.toUrl(`${addressOf(2)}&testId=${service.rows(tests).at(-1)!.id}`)
  await button(phone, '上一题').click()
  await expect(field).toHaveValue('先写一半')
  await phone.top.getByRole('tab', { name: '背题' }).click()
  await phone.pressBack()
  await phone.expectAddress(Pages.ABOUT)

  await phone.toUrl(addressOf(1))
  await field.fill('第一稿')
  await button(phone, '确认').click()
  await phone.expectNotice('交卷前可以修改')
  await field.fill('第二稿')
  await phone.pressBack()
  await button(phone, '交卷退出').click()
  await expect(phone.top.getByRole('button', { name: '准备估分' })).toBeVisible()
  expect(handedIn(phone)).toMatchObject([{ answer: ['第二稿'] }])
})

test('who changes an answer after a hand-in whose reply was lost is told what counts', async ({ phone, page }) => {
  await sit(phone, [SINGLE, TWO_GROUPS], 1)
  await option(phone, 1).click()
  await phone.loseNextReply(Exam.FINISH)
  await phone.pressBack()
  await button(phone, '交卷退出').click()
  await phone.expectNotice(/网络不可用|系统繁忙/)

  await option(phone, 0).click()
  await phone.pressBack()
  await button(phone, '下次继续').click()
  await expect(page.getByText('成绩以交卷时的答案为准')).toBeVisible()
  await page.getByRole('button', { name: '确定', exact: true }).click()
  await expect(phone.top.getByText('1做对题数')).toBeVisible()
})

test('a paper whose hand-in has arrived unheard of leads to its report after a restart, in the exam room too', async ({ phone, service, page }) => {
  await sit(phone, [SINGLE, TWO_GROUPS], 1)
  for (const address of [addressOf(1), `${Pages.EXAM_DESK}?paperId=${papersOf(1011, { type: PaperType.mock })[1].id}`]) {
    await phone.toUrl(address)
    await option(phone, 1).click()
    await phone.loseNextReply(Exam.FINISH)
    await phone.pressBack()
    await button(phone, '交卷退出').click()
    await phone.expectNotice(/网络不可用|系统繁忙/)

    await phone.restart()
    await expect(page.getByText('此前已交卷成功')).toBeVisible()
    await page.getByRole('button', { name: '确定', exact: true }).click()
    await expect(page).toHaveURL(new RegExp(`testReport\\?.*testId=${service.rows(tests).at(-1)!.id}`))
    await expect(buttonWith(phone, '查看答案解析')).toBeVisible()
  }
})

test('who leaves after a refused save reads why, and is told that nothing will be kept', async ({ phone, service }) => {
  await sit(phone, [SINGLE, TWO_GROUPS], 1)
  await option(phone, 1).click()
  service.reply(Exam.FINISHI_TEMP, { resultCode: 'ERROR', resultMsg: '保存失败' })
  await phone.pressBack()
  await button(phone, '下次继续').click()
  await phone.expectNotice('保存失败')
  await phone.pressBack()
  await expect(phone.top).toContainText('直接退出将不会保留刷题记录')
  await button(phone, '直接退出').click()
  await phone.expectAddress(Pages.ABOUT)
})

test('a user who declines the login in the middle of a paper can leave it, and finds the answers after the next login', async ({ phone, service }) => {
  await sit(phone, questionsOf(1011).filter(({ type }) => type === QuestionType.single).slice(0, 20).map(({ id }) => id), 1)
  await option(phone, 0).click()
  service.reply(Exam.SIMPLE_QUESTIONS, { resultCode: 'NOT_LOGIN' })
  await jumpTo(phone, 20)
  await phone.expectAddress(Pages.LOGIN)

  await phone.pressBack()
  await expect(phone.top.getByText('试题加载失败')).toBeVisible()
  await button(phone, '答题卡').click()
  await expect(button(phone, '1')).toHaveClass(/look-done/)
  await phone.pressBack()
  await phone.pressBack()
  await button(phone, '下次继续').click()
  await phone.expectAddress(Pages.ABOUT)

  const { id } = service.rows(tests).at(-1)!
  service.reply(Exam.SIMPLE_QUESTIONS)
  await phone.logIn(HAN.userName)
  await phone.toUrl(`${addressOf(1)}&testId=${id}`)
  await expectPlace(phone, '2/20')
})

test('a restart keeps what was changed on this phone, and takes the rest as another phone has left it', async ({ phone, service }) => {
  await sit(phone, [SINGLE, OF_CASE], 1)
  const { id } = service.rows(tests).at(-1)!
  const saveElsewhere = (answer: string) => service.db.update(tests).set({ draft: { [SINGLE]: [answer] } }).where(eq(tests.id, id)).run()
  saveElsewhere('A')
  await phone.toUrl(`${addressOf(1)}&testId=${id}`)
  await expectPlace(phone, '2/2')
  await button(phone, '标记').click()

  saveElsewhere('B')
  await phone.restart()
  await expect(button(phone, '标记')).toHaveAttribute('aria-pressed', 'true')
  await button(phone, '上一题').click()
  await expect(phone.top.getByRole('radio', { checked: true })).toHaveText(/^B/)
})

test('an exercise in which the app was ended is offered again, although a new one was drawn and the network is slow', async ({ phone, service, page }) => {
  const start = async () => {
    await phone.toUrl(Pages.SEQUENCE_ENTRY)
    await expect(phone.top).toContainText(`${questionsOf(1011).length}`)
    await button(phone, '开始练习').click()
  }
  await phone.open(Pages.ABOUT)
  await phone.logIn(HAN.userName)
  await phone.standIn(1011)
  await page.evaluate(() => {
    examApp.$cache.setStorageSync('Exam.EXAM_TEST_SET', { isShowSet: 2 })
    examApp.$cache.setStorageSync('Exam.EXAM_RULE_MARK_TIP', '1')
  })
  await start()
  await option(phone, 1).click()

  await page.goto('about:blank')
  await phone.open(Pages.ABOUT, { consents: false })
  service.reply(Exam.FINISHI_TEMP, { delay: 3000 })
  await start()
  await button(phone, '继续答题').click()
  await expectPlace(phone, '2/5')
})

test('two tests in which the app was ended stand among the records, although somebody else has logged in meanwhile', async ({ phone, service, page }) => {
  const own = { uid: HAN.uid, tclassId: 1011, testType: 4, questionIds: [SINGLE, TWO_GROUPS] }
  service.db.insert(papers).values([{ ...own, id: 71, name: '上午的练习' }, { ...own, id: 72, name: '下午的练习' }]).run()
  await phone.arriveAt(Pages.ABOUT, { person: HAN.userName, subjectId: 1011 })
  await keepSettingsClosed(phone)
  for (const id of [71, 72]) {
    await phone.toUrl(`${Pages.TEST}?id=${id}&type=4&testType=4&mode=1`)
    await option(phone, 1).click()
    await page.goto('about:blank')
    await phone.open(Pages.ABOUT, { consents: false })
  }
  for (const person of ['lixiaolei', HAN.userName]) {
    await phone.logIn(person)
    await phone.toUrl(Pages.TEST_RECORDS, { gtype: 1 })
  }
  await expect(phone.top.getByText('上午的练习')).toBeVisible()
  await expect(phone.top.getByText('下午的练习')).toBeVisible()
})

test('who can\'t hand in a test of their own bank may save it', async ({ phone, service }) => {
  const questionIds = ownQuestionsOf({ bankId: 501 }, WANG, service.db).slice(0, 2).map(({ id }) => id)
  service.db.insert(papers).values({ id: PAPER, uid: WANG.uid, tclassId: 501, isOwn: true, name: '', testType: 4, questionIds }).run()
  await phone.arriveAt(Pages.ABOUT, { person: WANG.userName })
  await keepSettingsClosed(phone)
  await phone.toUrl(`${addressOf(1)}&tikuType=1`)
  await option(phone, 1).click()
  await phone.loseNext(Exam.FINISH)
  for (const wish of ['交卷退出', '下次继续']) {
    await phone.pressBack()
    await button(phone, wish).click()
  }
  await phone.expectAddress(Pages.ABOUT)
  expect(service.rows(tests).at(-1)!.draft).toEqual({ [questionIds[0]]: ['B'] })
})

test('the weekly test opens from the bank home, and goes on where it was left', async ({ phone }) => {
  const openWeekly = () => phone.top.getByRole('button', { name: '每周一测' }).click()
  await phone.arriveAt(Pages.BANK_HOME, { person: 'lixiaolei', subjectId: 1011, from: Pages.ABOUT })
  await openWeekly()
  await phone.top.getByRole('switch', { name: '不再显示' }).click()
  await button(phone, '草稿纸').click()
  await expect(phone.panel('答题设置')).toBeHidden()
  await phone.panel('草稿纸').getByRole('button', { name: '关闭' }).click()
  await expect(phone.top).toContainText('每周20题不够刷')
  await option(phone, 2).click()
  await button(phone, '标记').click()
  await button(phone, '返回').click()
  await button(phone, '下次继续').click()

  await openWeekly()
  await button(phone, '继续答题').click()
  await expectPlace(phone, '2/20')
  await button(phone, '上一题').click()
  await expect(option(phone, 2)).toBeChecked()
  await expect(button(phone, '标记')).toHaveAttribute('aria-pressed', 'true')
})

test('in answer mode each answer is marked, and a written one leads to the estimation', async ({ phone, page }) => {
  await sit(phone, [SINGLE, TWO_GROUPS, SEVERAL, WRITTEN], 2, {})
  await phone.top.getByRole('radio', { name: '夜间' }).click()
  await expect(phone.top.locator('.reading')).toHaveCSS('background-color', 'rgb(21, 21, 21)')

  await phone.top.getByRole('tab', { name: '背题' }).click()
  await expect(phone.top).toContainText('参考答案B')
  await phone.top.getByRole('tab', { name: '答题' }).click()
  await option(phone, 0).click()
  await expect(phone.top.getByRole('img', { name: '回答错误' })).toBeVisible()

  await button(phone, '添加笔记').click()
  await phone.top.getByLabel('笔记内容').fill('看指令关系')
  await button(phone, '提交').click()
  await expect(phone.top.locator('.note')).toContainText('看指令关系')

  await button(phone, '下一题').click()
  await option(phone, 0).click()
  await option(phone, 5).click()
  await button(phone, '提交答案').click()
  await expect(phone.top.getByRole('img', { name: '回答正确' })).toBeVisible()

  await button(phone, '下一题').click()
  await phone.top.getByRole('checkbox').first().click()
  await button(phone, '上一题').click()
  await button(phone, '下一题').click()
  await expect(phone.top.getByRole('img', { name: '回答错误' })).toBeVisible()

  await button(phone, '下一题').click()
  await button(phone, '确认').click()
  await phone.expectNotice('请输入答案')
  await phone.top.getByPlaceholder('在此输入答案').fill('我的看法')
  await button(phone, '确认').click()
  await button(phone, '立即交卷').click()
  await phone.top.getByRole('button', { name: '准备估分' }).click()
  await expect(page).toHaveURL(/testGufen/)
  expect(handedIn(phone)).toMatchObject([{ answer: ['A'], isRight: false }, { answer: ['A', 'C'], isRight: true }, { answer: ['A'], isRight: false }, { answer: ['我的看法'] }])
})

test('the clock stands while the page is hidden, and for good when the time is up', async ({ phone, page }) => {
  await page.clock.install()
  await sit(phone, [SINGLE], 1)
  const clock = phone.top.getByRole('timer')
  const hide = async () => {
    await phone.toUrl(Pages.ABOUT)
    await phone.expectAddress(Pages.ABOUT)
    await page.clock.runFor(600_000)
    await phone.pressBack()
  }
  await hide()
  await expect(clock).toHaveText(/^(02:00|01:59):/)

  await page.clock.runFor('02:00:00')
  await expect(phone.top).toContainText('考试时间已到')
  await button(phone, '取消').click()
  await hide()
  await expect(clock).toBeVisible()
  await page.clock.runFor(3000)
  await expect(clock).toHaveText('00:00:00')
  await expect(phone.top.getByRole('dialog')).toHaveCount(0)
})

test('a swipe turns the page without choosing, and the sheet over a case stays where it was pulled', async ({ phone, page }) => {
  const drag = async ([x, y]: number[], [toX, toY]: number[]) => {
    await page.mouse.move(x, y)
    await page.mouse.down()
    await page.mouse.move(toX, toY, { steps: 4 })
    await page.mouse.up()
  }
  const gripTop = async () => (await button(phone, '拖动查看材料').boundingBox())!.y

  await sit(phone, [SINGLE, OF_CASE], 1)
  await option(phone, 0).hover()
  const { y } = (await option(phone, 0).boundingBox())!
  await drag([300, y + 10], [100, y + 10])
  await expectPlace(phone, '2/2')

  const atRest = await gripTop()
  await drag([180, atRest + 20], [180, atRest + 120])
  await jumpTo(phone, 1)
  await expect(phone.top.getByRole('radio', { checked: true })).toHaveCount(0)
  await jumpTo(phone, 2)
  expect(await gripTop()).toBeCloseTo(atRest + 100, 0)
})

test('as a web page a list stands in the subject of its address, and describes itself while it shows', async ({ phone, page }) => {
  const keywords = page.locator('meta[name=keywords]')
  await phone.open(`${Pages.PAPERS}?pid=1&code=erjian-fagui`, { runsAs: 'web' })
  await expect(keywords).toHaveAttribute('content', /法规及相关知识历年真题/)
  await go(phone, /法规及相关知识》真题/)
  await expect(keywords).toHaveCount(0)
  await phone.pressBack()
  await expect(page).toHaveTitle(/^二级建造师建设工程法规及相关知识历年真题/)
})
