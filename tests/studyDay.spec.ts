import { LI } from '../service/areas/account/samples'
import { periodicPaper } from '../service/areas/paper/periodic'
import { sampleEntry } from '../service/areas/paper/samples'
import { papers } from '../service/areas/paper/tables'
import { grant } from '../service/areas/purchase/rights'
import { sectionsOf } from '../service/content/paperSections'
import { pointPath, questionById, questionsOf } from '../service/content/pool'
import type { Question } from '../service/content/types'
import { startService } from '../service/server'
import { TestType } from '../src/api/attempt'
import { Pages } from '../src/config/pages'
import { DIST, expect, Phone, test } from './phone'
import { expectPlace } from './questionPage'
import { button, go, goBackTo } from './taps'

const SUBJECT = 1011

const bank = questionsOf(SUBJECT)

const tile = ({ top }: Phone, name: string) => top.locator('.tile-grid button', { hasText: name })
const inPaperOrder = (questions: Question[]) => sectionsOf(questions).flatMap(section => section.questions)

async function answer({ top }: Phone, question: Question, isRight: boolean) {
  for (const [group, letters] of sampleEntry(question, isRight).groupList.entries()) {
    const options = top.locator('.question-options .group').nth(group).locator('.option')
    for (const letter of letters) await options.nth(Object.keys(question.optionGroups[group]).indexOf(letter)).click()
  }
  const submit = top.getByRole('button', { name: '提交答案' })
  if (await submit.isVisible()) await submit.click()
}

async function work(phone: Phone, questions: Question[], wrong: Question[] = []) {
  for (const [at, question] of questions.entries()) {
    if (at > 0) await button(phone, '下一题').click()
    await expectPlace(phone, new RegExp(`^${at + 1}/`))
    await answer(phone, question, !wrong.includes(question))
  }
}

/** Hands the test in. The button appears by itself if the last answer has been marked, otherwise after a tap on "下一题". */
async function handIn(phone: Phone) {
  await expect(async () => {
    if (!await button(phone, '立即交卷').isVisible()) await button(phone, '下一题').click({ timeout: 500 })
    await expect(button(phone, '立即交卷')).toBeVisible({ timeout: 200 })
  }).toPass({ intervals: [100] })
  await button(phone, '立即交卷').click()
  await expect(button(phone, '查看答案解析')).toBeVisible()
  await phone.pressBack()
}

const goHome = (phone: Phone) => goBackTo(phone, Pages.BANK_HOME)

test('shows the right figures after a day of study, also after a restart', async ({ page, os }, testInfo) => {
  test.slow()
  const setup = { dist: DIST, stateFile: testInfo.outputPath('state.db') }
  let service = await startService(setup)
  const phone = new Phone(page, service, os)
  grant({ kind: 'bank', productId: SUBJECT, name: '题库' }, { uid: LI.uid }, service.db)

  const inSequence = inPaperOrder(bank.slice(0, 5))
  const [point] = pointPath(bank[0].pointId)
  const onPoint = bank.slice(0, 1)
  const ofToday = inPaperOrder(periodicPaper(SUBJECT, TestType.daily)!.questions)
  const slips = [inSequence[1], ofToday[0]]
  const wrong = new Set(slips).size
  const given = inSequence.length + onPoint.length + ofToday.length + wrong

  async function expectCounters() {
    await expect(tile(phone, '顺序练习')).toContainText(`${inSequence.length}/${bank.length}`)
    await expect(tile(phone, '考点练习')).toContainText(/考点练习\s*1\//)
    await expect(tile(phone, '错题集')).toContainText(/错题集\s*0题/)
    await expect(tile(phone, '测试记录')).toContainText('3套')
    await expect(phone.top.locator('.target')).toContainText([`${given}道 / 10道`, `${Math.floor(100 * (given - slips.length) / given)}% / 100%`])
  }

  try {
    await phone.open()
    await phone.logIn(LI.userName)
    await phone.standIn(SUBJECT)
    await page.evaluate(() => examApp.$cache.setStorageSync('Exam.EXAM_TEST_SET', { isShowSet: 2, isAutoNext: false }))
    await phone.toUrl(Pages.BANK_HOME)

    await test.step('make a study plan', async () => {
      await go(phone, /距离考试|制定学习计划/)
      await button(phone, '请选择学习时间').click()
      await button(phone, '确认学习时间').click()
      await button(phone, '请选择刷题量目标').click()
      await button(phone, '自定义刷题量').click()
      await phone.top.getByPlaceholder('请输入刷题量').fill('1o0')
      await phone.panel('自定义刷题量').getByRole('button', { name: '确认' }).click()
      await button(phone, '请选择正确率目标').click()
      await phone.panel('正确率目标').getByRole('button', { name: '确认' }).click()
      await button(phone, '确认提交').click()
      await phone.expectAddress(Pages.BANK_HOME)
    })

    await test.step('practise some questions in order', async () => {
      await go(phone, /顺序练习/)
      await phone.top.locator('.once-tip').click()
      await go(phone, '开始练习')
      await work(phone, inSequence, [slips[0]])
      await handIn(phone)
      await goHome(phone)
    })

    await test.step('practise a knowledge point', async () => {
      await go(phone, /考点练习/)
      await phone.top.getByText('下拉刷新最新题量').click()
      await go(phone, `练习 ${point.name}`)
      await work(phone, onPoint)
      await expect(phone.top.getByAltText('回答正确')).toBeVisible()
      await goHome(phone)
    })

    await test.step('do the paper of the day', async () => {
      await go(phone, /每日一练/)
      await go(phone, '打卡练习')
      await work(phone, ofToday, [slips[1]])
      await handIn(phone)
      await expect(button(phone, '测试报告')).toBeVisible()
      await goHome(phone)
    })

    await test.step('redo the wrong questions until none is left', async () => {
      await expect(tile(phone, '错题集')).toContainText(`${wrong}题`)
      await go(phone, /错题集/)
      for (const tip of ['单题删除', '可自定义', '一键清空']) await phone.top.getByText(tip).click()
      await button(phone, '设置出题数量').click()
      await phone.top.getByText('对1次移除').click()
      await button(phone, '确认').click()
      await go(phone, '错题重做')
      await work(phone, inPaperOrder(service.rows(papers).at(-1)!.questionIds.map(id => questionById(id)!)))
      await handIn(phone)
      await expect(phone.top).toContainText('你答错的题目会自动记录到这里')
      await goHome(phone)
    })

    await expectCounters()
    await service.stop()
    service = await startService({ ...setup, port: Number(new URL(service.url).port) })
    await phone.restart()
    await expectCounters()
  } finally {
    await service.stop()
  }
})
