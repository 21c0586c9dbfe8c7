import { eq } from 'drizzle-orm'
import { HAN, WANG } from '../service/areas/account/samples'
import { people } from '../service/areas/account/tables'
import { pointPath, questionsOf } from '../service/content/pool'
import { Exam } from '../src/api/exam'
import { User } from '../src/api/user'
import { Pages, paperList } from '../src/config/pages'
import type { Phone } from './phone'
import { expect, test } from './phone'
import { expectPlace, jumpTo, keepSettingsClosed, option } from './questionPage'
import { button } from './taps'

/** All questions of the subject. The own bank of the user wangfang begins with the same ones. The answer to the first is "B". */
const bank = questionsOf(1011)

const expectFigures = ({ top }: Phone, figures: number[]) => expect(top.locator('dd')).toHaveText(figures.map(String))

/** Logs the user in and chooses a subject. The settings panel of the questions stays closed. */
async function begin(phone: Phone, userName: string) {
  await phone.open()
  await phone.logIn(userName)
  await phone.standIn(1011)
  await keepSettingsClosed(phone)
}

async function beginInOwnBank(phone: Phone) {
  await begin(phone, WANG.userName)
  const own = { id: 501, code: '', name: '施工管理错题整理', shortName: '', classPath: '', xcounts: 25 }
  await phone.page.evaluate(own => examApp.$cache.setExamClass({ sid: own.id, tids: [own], tikuType: 'person' }), own)
}

test('lets users practise their own bank in order, and keeps all answers when the connection is lost or the app restarts', async ({ phone }) => {
  await beginInOwnBank(phone)
  await phone.toUrl(Pages.SEQUENCE_ENTRY)
  await expectFigures(phone, [25, 0, 0])
  await button(phone, '开始练习').click()

  await phone.loseNext(Exam.FINISH_QUESTION)
  await option(phone, 0).click()
  await expect(phone.top.getByAltText('回答错误')).toBeVisible()
  await phone.expectNotice('稍后自动同步')

  await phone.restart()
  await expect(phone.top.getByAltText('回答错误')).toBeVisible()
  await button(phone, '答题卡').click()
  await expect(button(phone, '1')).toHaveAttribute('aria-description', '第1题，错误')
  await button(phone, '17').click()
  await expectPlace(phone, '17/25')
  await phone.top.getByPlaceholder('请输入答案1').fill('还没确认')
  await phone.restart()
  await expectPlace(phone, '17/25')

  await phone.toUrl(Pages.SEQUENCE_ENTRY, { gtype: 1 })
  await expectFigures(phone, [24, 1, 1])
  await button(phone, '开始练习').click()
  await expectPlace(phone, '18/25')
  await button(phone, '上一题').click()
  await expect(phone.top.getByPlaceholder('请输入答案1')).toHaveValue('还没确认')

  await phone.pressBack()
  await button(phone, '清除').click()
  await button(phone, '确定').click()
  await expectFigures(phone, [25, 0, 0])
})

test('opens the questions of a knowledge point from the tree, updates the figures there, and has no tree for a region without questions', async ({ phone, service }) => {
  await begin(phone, 'lixiaolei')
  await phone.toUrl(Pages.BANK_HOME)
  await phone.top.getByRole('button', { name: /考点练习/ }).click()
  await phone.top.getByText('下拉刷新最新题量').click()

  const [chapter, , point] = pointPath(bank[0].pointId)
  await button(phone, `练习 ${chapter.name}`).click()
  await expect(button(phone, '购买题库')).toBeVisible()
  await button(phone, '取消').click()

  await button(phone, `练习 ${point.name}`).click()
  await option(phone, 1).click()
  await expect(phone.top.getByAltText('回答正确')).toBeVisible()
  await phone.pressBack()
  await expect(phone.top.getByText('正确率：100%')).toHaveCount(3)

  await button(phone, `清除 ${chapter.name}`).click()
  await button(phone, '确定').click()
  await expect(phone.top.getByText('正确率：100%')).toHaveCount(0)

  service.reply(Exam.GET_LORE_TREE_BY_CODE, { model: [], times: 1 }) // the region has no questions
  await phone.restart()
  await expect(phone.top.getByText('暂无数据')).toBeVisible()
})

test('uses the chosen number of questions also if the membership is not known yet, and reports a failed sync', async ({ phone, service }) => {
  await begin(phone, HAN.userName)
  await phone.toUrl(Pages.BANK_HOME)
  await phone.top.getByRole('button', { name: /题型专练/ }).click()
  await phone.top.getByText('想自定义刷题量').click()

  await phone.loseNext(Exam.TEST_QUESTION_STATIS)
  await button(phone, '同步数据').click()
  await phone.expectNotice('同步失败')

  await button(phone, '设置出题数量').click()
  await phone.top.getByRole('radio', { name: '10', exact: true }).click()
  await button(phone, '确认').click()
  service.reply(User.AREA_LIST, { delay: 2000, times: 1 }) // only members can have 10 questions
  await phone.restart()
  await phone.top.getByRole('radio', { name: /多选题/ }).click()
  await button(phone, '开始刷题').click()
  await expectPlace(phone, '1/10')
  await expect(phone.top.getByRole('heading', { name: /多.*选/ })).toBeVisible()

  await phone.page.evaluate(() => examApp.$cache.setStorageSync('Exam.EXAM_RULE_NEW', { totalNum: 20 }, { suffix: 'znct1011' }))
  service.reply(User.AREA_LIST, { delay: 2000, times: 1 })
  await phone.toUrl(Pages.INTELLIGENT_PRACTICE)
  await button(phone, '智能出题').click()
  await expectPlace(phone, '1/20')
})

test('makes an intelligent paper from an own bank, with the chosen number of questions', async ({ phone }) => {
  await beginInOwnBank(phone)
  await phone.toUrl(Pages.INTELLIGENT_PRACTICE)
  await button(phone, '设置出题数量').click()
  await phone.top.getByRole('radio', { name: '15', exact: true }).click()
  await phone.pressBack()
  await button(phone, '智能出题').click()
  await expectPlace(phone, '1/15')
})

test('offers an expired bank only when the user reaches a question that was not loaded before', async ({ phone, service, page }) => {
  await begin(phone, HAN.userName)
  await phone.toUrl(Pages.SEQUENCE)
  await expectPlace(phone, /^1\//)
  service.reply(Exam.SEQUENCE_TEST_BY_QUESTION_IDS, { resultCode: 'PERMISSION_ERROR', resultMsg: '题库已到期' })
  const refused = page.waitForResponse(`**/${Exam.SEQUENCE_TEST_BY_QUESTION_IDS}`)
  await jumpTo(phone, 15)
  await refused
  await option(phone, 0).click()
  await expect(phone.top.getByAltText(/^回答/)).toBeVisible()
  await button(phone, '下一题').click()
  await expect(phone.top).toContainText('题库已到期')
  await expect(button(phone, '购买题库')).toBeVisible()
})

test('asks the owner of a locked account to unlock it before the first question, and lets them leave', async ({ phone, service }) => {
  await begin(phone, HAN.userName)
  service.db.update(people).set({ isLocked: true }).where(eq(people.uid, HAN.uid)).run()
  await phone.toUrl(Pages.SEQUENCE)
  await expect(phone.top.getByRole('dialog')).toContainText('安全风险')
  await phone.pressBack()
  await expect(phone.page.getByText('安全风险')).toHaveCount(0)
})

test('does not confuse an own bank with an exam that has the same id', async ({ phone }) => {
  await beginInOwnBank(phone)
  await phone.toUrl(`${Pages.MEMBERSHIP}?orderType=Exam`)
  await expect(phone.top).toContainText('当前科目：二建 - 建设工程施工管理')

  await beginInOwnBank(phone)
  await phone.toUrl(Pages.ESTIMATIONS)
  await expect(phone.top).toContainText('二级建造师')

  await beginInOwnBank(phone)
  await phone.toUrl(paperList('mock'))
  await expect(phone.top).toContainText('建设工程施工管理')
})

test('offers the knowledge points of another subject if the chosen one has none, and says so', async ({ phone }) => {
  await begin(phone, HAN.userName)
  await phone.standIn(1022)
  await phone.toUrl(paperList('points'))
  await expect(phone.top).toContainText('暂无考点练习，当前显示“建设工程经济”')
  await phone.top.getByText('下拉刷新最新题量').click()
  await phone.top.getByText('刷题', { exact: true }).last().click()
  await expectPlace(phone, /^1\//)
  await expect(phone.page).toHaveURL(/tclassId=1021/)
})
