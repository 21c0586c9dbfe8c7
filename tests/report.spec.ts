import { HAN, LI, WANG } from '../service/areas/account/samples'
import { beginTest, handIn } from '../service/areas/paper/attempts'
import { ownQuestionsOf } from '../service/areas/paper/questions'
import { sampleEntry, sampleTest } from '../service/areas/paper/samples'
import { answers, tests, wrongQuestions } from '../service/areas/paper/tables'
import { pointsOf, sectionsOf } from '../service/content/paperSections'
import { papersOf, PaperType, questionsIn } from '../service/content/papers'
import { PaperSource } from '../src/api/attempt'
import { Exam } from '../src/api/exam'
import { isWritten } from '../src/api/question'
import { Pages } from '../src/config/pages'
import type { Phone } from './phone'
import { expect, test } from './phone'
import { expectPlace, jumpTo, keepSettingsClosed } from './questionPage'
import { button, go } from './taps'

const PAGES = '/sub/exam/main'

const MOCKS = papersOf(1011, { type: PaperType.mock })
const QUESTIONS = questionsIn(MOCKS[0])
const TEXTS = QUESTIONS.filter(({ type }) => isWritten(type))
const CHOICES = QUESTIONS.length - TEXTS.length

async function openAs(phone: Phone, person: string, address: string) {
  await phone.open()
  await phone.standIn(1011)
  await phone.logIn(person)
  await keepSettingsClosed(phone)
  await phone.toUrl(address)
}

test('lets the user take, score and review a paper, and shows the same figures on all pages', async ({ phone, service }) => {
  await openAs(phone, LI.userName, Pages.BANK_HOME)
  await go(phone, /^模拟试卷/)
  await go(phone, /（一）.*免费练习/)
  await expect(phone.top.getByText(`题量：${QUESTIONS.length}`)).toBeVisible()
  await go(phone, '考试模式')

  for (const [at, isRight] of [true, true, false].entries()) {
    await jumpTo(phone, at + 1)
    await phone.top.getByRole('radio', { name: RegExp(isRight ? `^${QUESTIONS[at].answers}` : `^[^${QUESTIONS[at].answers}]`) }).first().click()
  }
  await jumpTo(phone, QUESTIONS.indexOf(TEXTS[0]) + 1)
  await phone.top.getByRole('textbox').fill('我的作答')
  await button(phone, '确认').click()
  await button(phone, '答题卡').click()
  await button(phone, '立即交卷').click()
  await button(phone, '确认交卷').click()
  await go(phone, /^准备估分/)

  await expectPlace(phone, `1/${TEXTS.length}`)
  await expect(phone.top.getByText('我的作答')).toBeVisible()
  const field = phone.top.getByLabel('估分值')
  await field.fill('99')
  await button(phone, '确认').click()
  await phone.expectNotice(`本题总分为${pointsOf(TEXTS[0])}分`)
  await field.fill('1.5')
  await field.press('Enter')
  await expectPlace(phone, `2/${TEXTS.length}`)
  await phone.pressBack()
  await expect(phone.top.getByText(`还有${TEXTS.length - 1}道题尚未估分`)).toBeVisible()
  await button(phone, '确定').click()
  await go(phone, /^查看测试报告/)

  const rate = Math.floor(200 / CHOICES)
  for (const figure of [`4/${QUESTIONS.length} 完成`, '2做对题数', '1做错题数', `${CHOICES - 3}未做题数`, `${rate}正确率%`, '得分：3.5分', `另有${TEXTS.length}道主观题单独评分（未做${TEXTS.length - 1}道）`]) {
    await expect(phone.top.getByText(figure)).toBeVisible()
  }
  await expect(phone.top.locator('li.look-right')).toHaveText(['1', '2'])
  await expect(phone.top.locator('li.look-wrong')).toHaveText(['3'])

  await go(phone, /^查看错题/)
  await expectPlace(phone, `1/${CHOICES - 2}`)
  await expect(phone.top.getByAltText('回答错误')).toBeVisible()
  await go(phone, '返回')
  await go(phone, '查看答案解析')
  await expect(phone.top.getByAltText('回答正确')).toBeVisible()
  await button(phone, '答题卡').click()
  await expect(phone.top.locator('button.look-right')).toHaveText(['1', '2'])
  await expect(phone.top.locator('button.look-wrong')).toHaveText(['3'])
  await button(phone, '3').click()
  await phone.restart()
  await expectPlace(phone, /^3\//)
  await go(phone, '返回')

  await phone.pressBack()
  await phone.expectAddress(`${PAGES}/paperDetail/paperDetail?ptype=0&id=${MOCKS[0].id}`)

  const entry = service.rows(wrongQuestions).find(({ uid, questionId }) => uid === LI.uid && questionId === QUESTIONS[2].id)!
  await phone.toUrl(`${PAGES}/askInfo/askInfo?id=${entry.questionId}&testId=${entry.id}&stype=1&tclassId=1011`)
  await expect(phone.top.getByRole('definition')).toHaveText([...QUESTIONS[2].answers, ...entry.answer])
})

test('counts an own question without a right answer as done, but neither as right nor as wrong', async ({ phone, service }) => {
  const own = ownQuestionsOf({ bankId: 501 }, WANG, service.db)
  const [right, wrong] = own
  const unknown = own.find(({ answers }) => !answers.length)!
  const paper = { source: PaperSource.exercise, paperId: 77, tclassId: 501, isOwn: true, name: '', testType: 4, sections: sectionsOf([right, wrong, unknown]) }
  const sat = beginTest(paper, { uid: WANG.uid, mode: 'zt', provinceCode: '' }, service.db)
  handIn(sat, { realTime: 0, answerList: [sampleEntry(right), sampleEntry(wrong, false), sampleEntry(unknown, false)] }, service.db)

  await phone.arriveAt(`${PAGES}/testReport/testReport?tikuType=1&testId=${sat.id}`, { person: WANG.userName })
  for (const figure of ['3/3 完成', '1做对题数', '1做错题数', '0未做题数']) await expect(phone.top.getByText(figure)).toBeVisible()
  await expect(phone.top.getByText('主观题')).toHaveCount(0)
  await go(phone, /^查看错题/)
  await expectPlace(phone, '1/1')
})

test('lets the user leave an estimation without a network, and loads a report again after a failure', async ({ phone, service }) => {
  const { id } = service.rows(tests).find(({ uid, endTime }) => uid === HAN.uid && endTime)!
  service.reply(Exam.FINISH_GUFEN, { isLost: true })
  await openAs(phone, HAN.userName, `${PAGES}/testGufen/testGufen?testId=${id}`)
  await phone.top.getByLabel('估分值').fill('1')
  await button(phone, '确认').click()
  await button(phone, '上一题').click()
  await phone.pressBack()
  await button(phone, '确定').click()
  await phone.expectNotice(/网络不可用|系统繁忙/)
  await expect(phone.top.getByLabel('估分值')).toHaveValue('1')
  await phone.pressBack()
  await go(phone, '直接退出')

  await phone.toUrl(Pages.TEST_RECORDS)
  await go(phone, '继续估分')
  await expect(phone.top.getByLabel('估分值')).toHaveValue('1')

  service.reply(Exam.TEST_REPORT, { isLost: true })
  await phone.toUrl(`${PAGES}/testReport/testReport?testId=${id}`)
  await expect(phone.top.getByText('加载失败')).toBeVisible()
  service.reply(Exam.TEST_REPORT)
  await button(phone, '重新加载').click()
  await go(phone, /^重新练习/)
  await expectPlace(phone, `1/${MOCKS[1].questionCount}`)
})

test('in the mini-program, shows the result of an estimation, and keeps the scores when the user opens it again', async ({ phone, service }) => {
  const paper = papersOf(1012, { type: PaperType.past }).find(({ isForEstimation }) => isForEstimation)!
  sampleTest(paper, { days: 1 }, LI, service.db)
  const { id: textId } = questionsIn(paper).find(({ type }) => isWritten(type))!

  await phone.open('', { runsAs: 'xcx' })
  await phone.logIn(LI.userName)
  await phone.standIn(1012)
  await keepSettingsClosed(phone)
  await phone.toUrl(Pages.TEST_RECORDS)
  await go(phone, '重新估分')
  await phone.top.getByLabel('估分值').fill('2')
  await button(phone, '确认').click()
  await go(phone, /^查看测试报告/)
  await phone.pressBack()

  await go(phone, '评估结果')
  await expect(phone.top.getByText(/得分：/)).toBeVisible()
  await phone.pressBack()
  await go(phone, '重新估分')
  await expect(phone.top.getByLabel('估分值')).toHaveValue('2')
  await phone.pressBack()
  await phone.expectAddress(Pages.TEST_RECORDS)
  expect(service.rows(answers).filter(({ uid, questionId }) => uid === LI.uid && questionId === textId)).toMatchObject([{ score: 2 }])
})

test('stays on the page when the user declines the login, and does not request the question again', async ({ phone }) => {
  await phone.open(`${PAGES}/askInfo/askInfo?id=${QUESTIONS[0].id}`)
  await phone.expectAddress(Pages.LOGIN)
  const asked: string[] = []
  phone.page.on('request', request => asked.push(request.url()))
  await phone.pressBack()
  await expect(phone.top.getByText('登录后即可继续')).toBeVisible()
  expect(asked.filter(url => url.endsWith(Exam.QUESTION_DETAIL))).toEqual([])
})

test('lists papers page by page and by year, and offers to sell a paper that is not free', async ({ phone, page }) => {
  await openAs(phone, LI.userName, `${PAGES}/paperList/paperList`)
  await button(phone, /（十）/).scrollIntoViewIfNeeded()
  await page.mouse.wheel(0, 2000)
  await expect(button(phone, /道题/)).toHaveCount(MOCKS.length)
  await go(phone, /（三）/)
  await button(phone, '收藏').click()
  await expect(button(phone, '收藏')).toHaveAttribute('aria-pressed', 'true')
  await button(phone, '背题模式').click()
  await expect(button(phone, '购买试卷')).toBeVisible()

  await phone.toUrl(`${PAGES}/paperList/paperList?pid=1&year=2024`)
  await expect(button(phone, /真题精选/)).toHaveText([/^2024年/])
  const card = button(phone, /真题精选/)
  await card.dragTo(card, { sourcePosition: { x: 300, y: 40 }, targetPosition: { x: 60, y: 40 } })
  await expect(button(phone, /真题精选/)).toHaveText([/^2023年/])

  await phone.toUrl(`${PAGES}/paperList/paperList?pid=22`)
  await button(phone, /押题卷（一）/).click()
  await go(phone, '立即前往')
  await expect(page).toHaveURL(/packageDet|orderPayNew.*sceneFrom=O/)
})
