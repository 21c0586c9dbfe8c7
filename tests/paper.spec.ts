/*
 * Browser tests of sitting a paper, from the first answer to the report, mostly about whether
 * answers survive lost replies, restarts, expired logins, a full phone or a second device. Most
 * tests begin with `sit`, which puts a paper into the service's database, logs in and opens it.
 * They then tap as a user would, make chosen requests fail or wait, and compare the page with the
 * rows of `tests` (the `draft` of a running test) and `answers` (what was handed in). Every test
 * gets its own phone and service, so a fixed paper id cannot clash, and `rows(tests).at(-1)` is
 * the test opened last.
 */
import type { Page, Route } from '@playwright/test'
import { eq } from 'drizzle-orm'
import { HAN, WANG } from '../service/areas/account/samples'
import { ownQuestionsOf } from '../service/areas/paper/questions'
import { answers, papers, tests } from '../service/areas/paper/tables'
import { papersOf, PaperType } from '../service/content/papers'
import { questionsOf } from '../service/content/pool'
import { Exam } from '../src/api/exam'
import { isWritten, QuestionType } from '../src/api/question'
import { Pages } from '../src/config/pages'
import { expect, Phone, test } from './phone'
import { expectPlace, jumpTo, keepSettingsClosed, option } from './questionPage'
import { agree, button, buttonWith, go } from './taps'

/**
 * The paper's row and its address share this id, so `addressOf` opens what `sit` has inserted.
 */
const PAPER = 77

/** A question with the answer "B"; one with two groups of three options and the answers "A" and "C"; one that belongs to a case. */
const [SINGLE, TWO_GROUPS, OF_CASE] = [10111101, 10121201, 10112205]
/**
 * Kept in the order of the pool. Tests take slices from the start, so `SINGLES[0]` is the question
 * at place 1 of their paper.
 */
const SINGLES = questionsOf(1011).filter(({ type }) => type === QuestionType.single).map(({ id }) => id)
const SEVERAL = questionsOf(1011).find(({ type }) => type === QuestionType.multiple)!.id
/**
 * Questions with material are left out, so these two show an answer field without a case around
 * it. The pool must hold at least two of them, or the second id is undefined.
 */
const [WRITTEN, OTHER_WRITTEN] = questionsOf(1011).filter(({ type, material }) => isWritten(type) && !material).map(({ id }) => id)

/**
 * Mode 1 leaves answers open to change until the hand-in, and mode 2 marks them at once. Tests
 * append `&testId=` to return to a test that already has a row.
 */
const addressOf = (mode: number) => `${Pages.TEST}?id=${PAPER}&type=4&testType=4&mode=${mode}`

/**
 * The type is the one that `sit` gives its paper, which keeps answers from other kinds of tests
 * out of the comparison.
 */
const handedIn = ({ service }: Phone) => service.rows(answers).filter(({ testType }) => testType === 4)

/** Opens a paper with these questions for the user hanmeimei. By default, the settings panel stays closed. */
async function sit(phone: Phone, questionIds: number[], mode: number, settings: object = { isShowSet: 2 }) {
  // The row has to exist before its address is opened, and its `uid` has to be the user who logs
  // in below. The order of `questionIds` gives the places in the paper.
  phone.service.db.insert(papers).values({ id: PAPER, uid: HAN.uid, tclassId: 1011, name: '练习', testType: 4, questionIds }).run()
  await phone.open(Pages.ABOUT)
  await phone.logIn(HAN.userName)
  // The settings go in between the start of the app and the opening of the paper: `examApp` exists
  // only in the running page, and the paper reads its settings when it opens. The function runs in
  // the browser, so it gets the settings as an argument and not from the scope around it.
  await phone.page.evaluate((settings) => {
    examApp.$cache.setStorageSync('Exam.EXAM_TEST_SET', settings)
    examApp.$cache.setStorageSync('Exam.TEST_FIRST_MATERIAL', 1)
  }, settings)
  await phone.toUrl(addressOf(mode))
  await expectPlace(phone, `1/${questionIds.length}`)
}

test('keeps all answers of an exam and the time used when the network is lost, the app is closed or the login expires', async ({ phone, service, page }) => {
  // The clock is replaced before the app starts, so the app's timers and times follow `runFor`
  // from the beginning.
  await page.clock.install()
  await sit(phone, [SINGLE, TWO_GROUPS], 1, { isShowSet: 2, isAutoNext: true })
  // Ten minutes pass before the first answer. The report at the end must show a time that starts
  // with "00:1", which is 10 to 19 minutes, so the time used has to survive the restart, the lost
  // save and the login.
  await page.clock.runFor(600_000)
  await option(phone, 1).click()
  // With `isAutoNext`, the answer to the first question turns the page without another tap.
  await expectPlace(phone, '2/2')
  await option(phone, 0).click()
  // Options are counted across both groups. Index 0 is "A" of the first group, and index 5 is the
  // third option of the second group (5 - 3 = 2), so "C".
  await option(phone, 5).click()

  await phone.restart()
  await expect(phone.top.getByRole('radio', { checked: true })).toHaveText([/^A/, /^C/])

  // The user must still get out of the test when the save is lost. The answers then wait on the
  // phone.
  service.reply(Exam.FINISHI_TEMP, { isLost: true })
  await phone.pressBack()
  await button(phone, '下次继续').click()
  await phone.expectNotice('答题记录将稍后自动同步')
  await phone.expectAddress(Pages.ABOUT)
  // Saves are still being lost here, so opening the test again must end in an error message. It
  // loads again after the reply below is back to normal.
  await phone.toUrl(`${addressOf(1)}&testId=${service.rows(tests).at(-1)!.id}`)
  await expect(phone.top).toContainText('获取试卷失败')
  await phone.pressBack()
  service.reply(Exam.FINISHI_TEMP)
  await phone.standIn(1011)
  await phone.toUrl(Pages.TEST_RECORDS)
  await go(phone, '继续答题')
  await expect(phone.top.getByRole('radio', { checked: true })).toHaveText([/^A/, /^C/])

  // With `times: 1`, only the first hand-in is refused. The second one, after the login, goes
  // through without another call of `reply`.
  service.reply(Exam.FINISH, { resultCode: 'NOT_LOGIN', times: 1 })
  await button(phone, '下一题').click()
  await button(phone, '立即交卷').click()
  await phone.expectAddress(Pages.LOGIN)
  await phone.logIn(HAN.userName)
  // `logIn` sets the user without the form, so the login page is still open. Going back uncovers
  // the test with its answers.
  await phone.pressBack()
  await button(phone, '下一题').click()
  await button(phone, '立即交卷').click()

  await expect(page).toHaveURL(/testReport\?testId=/)
  expect(handedIn(phone)).toMatchObject([{ answer: ['B'], isRight: true }, { answer: ['A', 'C'], isRight: true }])
  await expect(phone.top.getByText(/^用时：00:1/)).toBeVisible()
  // The report has taken the place of the test in the history, so back leads to the list and not
  // into a test that is already handed in.
  await phone.pressBack()
  await phone.expectAddress(Pages.TEST_RECORDS)
})

test('hands in a written answer as it was last typed, and keeps it after a restart or a look at the solutions', async ({ phone, service }) => {
  await sit(phone, [WRITTEN, OTHER_WRITTEN], 2)
  // A locator is looked up again at each use, so this one stays valid after restarts and for
  // whichever question is on top.
  const field = phone.top.getByPlaceholder('在此输入答案')
  await field.fill('写错了')
  await button(phone, '取消').click()
  await phone.restart()
  await expect(field).toHaveValue('')
  await field.fill('先写一半')
  await phone.restart()
  // Half an answer, typed but not confirmed, already counts as one: question 1 of 2 is filled in,
  // so the app opens at the second.
  await expectPlace(phone, '2/2')
  await phone.top.getByRole('tab', { name: '背题' }).click()
  await phone.pressBack()
  await button(phone, '下次继续').click()
  await phone.expectAddress(Pages.ABOUT)
  await phone.toUrl(`${addressOf(2)}&testId=${service.rows(tests).at(-1)!.id}`)
  await button(phone, '上一题').click()
  await expect(field).toHaveValue('先写一半')
  await phone.top.getByRole('tab', { name: '背题' }).click()
  // Nothing was changed since the test was opened, so the back key leaves without asking. The time
  // before, it asked first.
  await phone.pressBack()
  await phone.expectAddress(Pages.ABOUT)

  await phone.toUrl(addressOf(1))
  await field.fill('第一稿')
  await button(phone, '确认').click()
  await phone.expectNotice('交卷前可以修改')
  // This text is not confirmed again. It must still replace the confirmed first draft in the
  // hand-in.
  await field.fill('第二稿')
  await phone.pressBack()
  await button(phone, '交卷退出').click()
  await expect(phone.top.getByRole('button', { name: '准备估分' })).toBeVisible()
  // The arrays must have the same length, so this also shows that the unanswered second question
  // and the test in mode 2 have left no rows.
  expect(handedIn(phone)).toMatchObject([{ answer: ['第二稿'] }])
})

test('says which answers count when the user changes one after the reply to a hand-in was lost', async ({ phone, page }) => {
  await sit(phone, [SINGLE, TWO_GROUPS], 1)
  await option(phone, 1).click()
  // The service handles the hand-in with "B", while the app has to treat it as failed. From here
  // on, the two disagree about whether the test is over.
  await phone.loseNextReply(Exam.FINISH)
  await phone.pressBack()
  await button(phone, '交卷退出').click()
  await phone.expectNotice(/网络不可用|系统繁忙/)

  await option(phone, 0).click()
  await phone.pressBack()
  await button(phone, '下次继续').click()
  await expect(page.getByText('成绩以交卷时的答案为准')).toBeVisible()
  await page.getByRole('button', { name: '确定', exact: true }).click()
  // One right answer means that "B" was counted. The later change to "A" would give none.
  await expect(phone.top.getByText('1做对题数')).toBeVisible()
})

test('opens the report after a restart if only the reply to the hand-in was lost, also in the exam room', async ({ phone, service, page }) => {
  await sit(phone, [SINGLE, TWO_GROUPS], 1)
  for (const address of [addressOf(1), `${Pages.EXAM_DESK}?paperId=${papersOf(1011, { type: PaperType.mock })[1].id}`]) {
    await phone.toUrl(address)
    await option(phone, 1).click()
    // Each round adds a route of its own. The newest one runs first, loses one reply, and
    // afterwards passes requests on to the older ones.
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

test('shows why the answers were not saved, and warns users who leave that their answers will be lost', async ({ phone, service }) => {
  await sit(phone, [SINGLE, TWO_GROUPS], 1)
  await option(phone, 1).click()
  service.reply(Exam.FINISHI_TEMP, { resultCode: 'ERROR', resultMsg: '保存失败' })
  await phone.pressBack()
  await button(phone, '下次继续').click()
  await phone.expectNotice('保存失败')
  // The failed save has kept the user on the page. The next back must warn that leaving loses the
  // answers, instead of promising to save them again.
  await phone.pressBack()
  await expect(phone.top).toContainText('直接退出将不会保留刷题记录')
  await button(phone, '直接退出').click()
  await phone.expectAddress(Pages.ABOUT)
})

test('lets users leave a paper when they decline the login, and shows their answers after the next login', async ({ phone, service }) => {
  await sit(phone, SINGLES.slice(0, 20), 1)
  await option(phone, 0).click()
  service.reply(Exam.SIMPLE_QUESTIONS, { resultCode: 'NOT_LOGIN' })
  // Place 20 needs question texts that the app has not loaded yet. Their request is refused, which
  // leads to the login page.
  await jumpTo(phone, 20)
  await phone.expectAddress(Pages.LOGIN)

  await phone.pressBack()
  await expect(phone.top.getByText('试题加载失败')).toBeVisible()
  await button(phone, '答题卡').click()
  await expect(button(phone, '1')).toHaveClass(/look-done/)
  // The first back closes the answer sheet, the second one asks about leaving.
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

test('keeps all answers when the user continues on another phone, goes back to the first one and leaves', async ({ phone, service, os, browser }) => {
  await sit(phone, SINGLES.slice(0, 4), 1)
  await option(phone, 1).click()

  const { id } = service.rows(tests).at(-1)!
  // A new browser context has its own storage but talks to the same service, so it acts as a
  // second device with the same account.
  const other = new Phone(await (await browser.newContext()).newPage(), service, os)
  await other.arriveAt(Pages.ABOUT, { person: HAN.userName })
  await keepSettingsClosed(other)
  const answerThere = async (...places: number[]) => {
    await other.toUrl(`${addressOf(1)}&testId=${id}`)
    for (const place of places) {
      await jumpTo(other, place)
      await option(other, 1).click()
    }
    await other.pressBack()
    await button(other, '下次继续').click()
    await other.expectAddress(Pages.ABOUT)
  }
  await answerThere(1, 2)
  await phone.restart()
  // The second restart begins with what the first one has stored, and must not lose the answers of
  // the other phone. With places 1 and 2 answered, the test opens at 3/4.
  await phone.restart()
  await expectPlace(phone, '3/4')

  // The first phone is open during this and does not know of the third answer. Its own save on
  // leaving must not erase it.
  await answerThere(3)
  await other.page.context().close()
  await phone.pressBack()
  await button(phone, '下次继续').click()
  await phone.expectAddress(Pages.ABOUT)
  expect(service.rows(tests).at(-1)).toMatchObject({ id, draft: Object.fromEntries(SINGLES.slice(0, 3).map(id => [id, ['B']])) })
})

test('keeps the answers for the user who gave them when another user has logged in, and saves them at the next login', async ({ phone, service }) => {
  await sit(phone, [SINGLE, TWO_GROUPS], 1)
  await option(phone, 1).click()
  // The user changes while the test stays open, so its answers belong to someone other than the
  // one logged in. They must be neither handed in nor saved under the new account.
  await phone.logIn('lixiaolei')
  await phone.pressBack()
  await button(phone, '交卷退出').click()
  await phone.expectNotice('请登录答题时的账号后再试')
  await phone.pressBack()
  await button(phone, '下次继续').click()
  await phone.expectNotice('答题记录将在登录原账号后自动同步')
  await phone.expectAddress(Pages.ABOUT)

  // This login goes through the form, unlike `phone.logIn`, so the app does what it does for a
  // real user, such as sending the waiting answers.
  await phone.toUrl(Pages.LOGIN)
  await button(phone, '手机号/账号登录').click()
  await phone.top.getByLabel('手机号/账号').fill(HAN.userName)
  await phone.top.getByLabel('密码', { exact: true }).fill('Tihaizhou2026')
  await agree(phone)
  await button(phone, '登录').click()
  await expect.poll(() => service.rows(tests).at(-1)!.draft).toEqual({ [SINGLE]: ['B'] })
})

test('saves waiting answers when the network is back, and when the app starts again', async ({ phone, service, context }) => {
  await sit(phone, SINGLES.slice(0, 3), 1)
  const saved = () => service.rows(tests).at(-1)!.draft
  const leaveInVain = async () => {
    service.reply(Exam.FINISHI_TEMP, { isLost: true })
    await phone.pressBack()
    await button(phone, '下次继续').click()
    await phone.expectAddress(Pages.ABOUT)
    service.reply(Exam.FINISHI_TEMP)
  }
  await option(phone, 1).click()
  await leaveInVain()
  // The empty draft proves that no save has slipped through, so the answer found later can only
  // come from the phone.
  expect(saved()).toEqual({})
  // Going offline and back makes the browser report that the network has returned. That alone has
  // to trigger the save, as no page of the test is open.
  await context.setOffline(true)
  await context.setOffline(false)
  await expect.poll(saved).toEqual({ [SINGLES[0]]: ['B'] })

  await phone.toUrl(`${addressOf(1)}&testId=${service.rows(tests).at(-1)!.id}`)
  await expectPlace(phone, '2/3')
  await option(phone, 0).click()
  await leaveInVain()
  // No change of the network this time: the start of the app has to send the second answer.
  await phone.restart()
  await expect.poll(saved).toEqual({ [SINGLES[0]]: ['B'], [SINGLES[1]]: ['A'] })
})

const fillStorage = (page: Page) => page.evaluate(() => {
  // Fills the storage down to the last character. Texts of 4,194,304 characters are written until
  // one no longer fits, then texts of half that size, and so on down to 1. The inner loop ends
  // only when `setItem` throws. The counter gives each text a new key, as a repeated key would
  // replace a text instead of adding one.
  for (let size = 2 ** 22, count = 0; size >= 1; size /= 2) {
    try {
      while (true) localStorage.setItem(`full ${count++}`, '满'.repeat(size))
    } catch { /* a shorter text may still fit */ }
  }
})

test('keeps all answers when the phone is full and the app is closed', async ({ phone, service, page }) => {
  await sit(phone, [SINGLE, WRITTEN], 1)
  await option(phone, 0).click()
  await fillStorage(page)

  await jumpTo(phone, 2)
  const field = phone.top.getByPlaceholder('在此输入答案')
  await field.pressSequentially('先写错了')
  await jumpTo(phone, 1)
  await option(phone, 1).click()
  const draft = () => service.rows(tests).at(-1)!.draft
  // The test is still open and nobody has tapped a save button. When the phone has no room, the
  // answers must reach the service while the user works.
  await expect.poll(draft).toEqual({ [SINGLE]: ['B'], [WRITTEN]: ['先写错了'] })

  await jumpTo(phone, 2)
  await button(phone, '取消').click()
  // An exact comparison: the cleared answer must vanish from the draft, not stay as an empty text.
  await expect.poll(draft).toEqual({ [SINGLE]: ['B'] })
  await expect.poll(() => page.evaluate(() => examApp.$cache.getStorageSync('Exam.UNSAVED_TEST'))).toBe('')
  await phone.restart()
  await jumpTo(phone, 1)
  await expect(option(phone, 1)).toBeChecked()
})

test('keeps the answer that has arrived when the phone is full and the app is closed during the next request', async ({ phone, page }) => {
  await sit(phone, [WRITTEN], 1)
  const field = phone.top.getByPlaceholder('在此输入答案')
  await field.fill('旧')
  // The old text has to be on the phone before the storage is filled. The longer new texts then
  // find no room to replace it, so the phone keeps an outdated answer.
  await expect.poll(() => page.evaluate(() => JSON.stringify(examApp.$cache.getStorageSync('Exam.UNSAVED_TEST')))).toContain('旧')
  await fillStorage(page)

  const requests: Route[] = []
  // The routes are collected and not continued, so the first two saves hang until the test lets
  // them go. Later ones, such as those after the reload, pass.
  await page.route(`**/${Exam.FINISHI_TEMP}`, route => requests.push(route), { times: 2 })
  await field.fill('新'.repeat(30))
  await expect.poll(() => requests).toHaveLength(1)
  // Typed while the first save is pending, so it needs a second request. That one is never let
  // through, and the reload ends it.
  await field.fill('新'.repeat(60))
  await requests[0].continue()
  await expect.poll(() => requests).toHaveLength(2)
  await page.reload() // the app sends what is left on the phone
  await phone.restart()
  // Either length will do, since only the text of 30 characters is sure to have arrived. The old
  // text left on the phone must not overwrite it.
  await expect(field).toHaveValue(/^新/)
})

test('after a restart, keeps the changes of this phone, and takes all other answers from the service', async ({ phone, service }) => {
  await sit(phone, [SINGLE, OF_CASE], 1)
  const { id } = service.rows(tests).at(-1)!
  // Writes to the database directly, as a save from another device would, so the app on this phone
  // hears nothing of it.
  const saveElsewhere = (answer: string) => service.db.update(tests).set({ draft: { [SINGLE]: [answer] } }).where(eq(tests.id, id)).run()
  saveElsewhere('A')
  await phone.toUrl(`${addressOf(1)}&testId=${id}`)
  await expectPlace(phone, '2/2')
  await button(phone, '标记').click()

  saveElsewhere('B')
  await phone.restart()
  // The mark was set on this phone and stays. The answer was only loaded here as "A", not changed,
  // so the newer "B" from the service wins.
  await expect(button(phone, '标记')).toHaveAttribute('aria-pressed', 'true')
  await button(phone, '上一题').click()
  await expect(phone.top.getByRole('radio', { checked: true })).toHaveText(/^B/)
})

test('offers to continue an exercise during which the app was closed, although a new one was made and the network is slow', async ({ phone, service, page }) => {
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

  // Leaving for an empty page ends the app without its dialog, and the next start is on another
  // page than the exercise.
  await page.goto('about:blank')
  // The script that stores the consent was added by the first `open` and runs again at every load,
  // so it need not be added twice.
  await phone.open(Pages.ABOUT, { consents: false })
  // The save of the first exercise takes three seconds, so the app must know of that exercise
  // before the service has its answer.
  service.reply(Exam.FINISHI_TEMP, { delay: 3000 })
  await start()
  await button(phone, '继续答题').click()
  await expectPlace(phone, '2/5')
})

test('keeps the answers of a test when another one, which the user has left, loads only now', async ({ phone, page }) => {
  await sit(phone, [SINGLE, TWO_GROUPS], 1)
  await phone.pressBack()
  // The route is set up before the page opens, so the request cannot slip by. It is held until
  // `late.continue()`, when the user is already in another test.
  const content = new Promise<Route>(resolve => void page.route(`**/${Exam.SIMPLE_CONTENT}`, resolve, { times: 1 }))
  await phone.toUrl(`${Pages.TEST}?id=${papersOf(1011, { type: PaperType.mock })[0].id}&type=1&mode=1`)
  const late = await content
  await phone.pressBack()
  await phone.toUrl(addressOf(1))
  await option(phone, 1).click()
  // The wait starts before the request is released, or its end could be missed.
  const loaded = page.waitForEvent('requestfinished', request => request === late.request())
  await late.continue()
  await loaded
  await phone.restart()
  await button(phone, '上一题').click()
  await expect(phone.top.getByRole('radio', { checked: true })).toHaveText(/^B/)
})

test('lists two tests during which the app was closed, although another user has logged in since', async ({ phone, service, page }) => {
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
  // The other user opens the list first. This must neither use up nor drop the tests that wait for
  // their owner.
  for (const person of ['lixiaolei', HAN.userName]) {
    await phone.logIn(person)
    await phone.toUrl(Pages.TEST_RECORDS, { gtype: 1 })
  }
  await expect(phone.top.getByText('上午的练习')).toBeVisible()
  await expect(phone.top.getByText('下午的练习')).toBeVisible()
})

test('ignores the back key during a hand-in, and lets users save a test of their own bank if the hand-in fails', async ({ phone, service, page }) => {
  const questionIds = ownQuestionsOf({ bankId: 501 }, WANG, service.db).slice(0, 2).map(({ id }) => id)
  service.db.insert(papers).values({ id: PAPER, uid: WANG.uid, tclassId: 501, isOwn: true, name: '', testType: 4, questionIds }).run()
  await phone.arriveAt(Pages.ABOUT, { person: WANG.userName })
  await keepSettingsClosed(phone)
  await phone.toUrl(`${addressOf(1)}&tikuType=1`)
  await option(phone, 1).click()
  const request = new Promise<Route>(resolve => void page.route(`**/${Exam.FINISH}`, resolve, { times: 1 }))
  await phone.pressBack()
  await button(phone, '交卷退出').click()
  const handIn = await request
  // The hand-in is still pending, so this back must do nothing. After the request is aborted, the
  // same key asks about leaving again.
  await phone.pressBack()
  await handIn.abort()
  await phone.expectNotice('当前网络不可用')
  await phone.pressBack()
  await button(phone, '下次继续').click()
  await phone.expectAddress(Pages.ABOUT)
  // The hand-in never reached the service, so the test is still running there and can take the
  // draft.
  expect(service.rows(tests).at(-1)!.draft).toEqual({ [questionIds[0]]: ['B'] })
})

test('opens the weekly test from the home page of the bank, continues it where the user has left it, and then shows its report', async ({ phone }) => {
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

  await phone.pressBack()
  await button(phone, '交卷退出').click()
  await expect(buttonWith(phone, '查看答案解析')).toBeVisible()
  await phone.pressBack()
  await openWeekly()
  await expect(buttonWith(phone, '查看答案解析')).toBeVisible()
})

test('marks each answer at once in answer mode, and lets the user estimate the score of a written answer', async ({ phone, page }) => {
  await page.clock.install()
  // The empty settings replace the default of `sit`, so the settings panel opens and the night
  // colours can be chosen in it.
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
  // Gives the app a second in which it could turn the page by itself. It must stay, so that the
  // user can read the solution.
  await page.clock.runFor(1000)
  await expectPlace(phone, '2/4')

  await button(phone, '下一题').click()
  await phone.top.getByRole('checkbox').first().click()
  // The question is left without submitting. That has to count as an answer: on return it is
  // marked, and wrong, as one option is not enough here.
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
  // The written answer is compared without `isRight`, as its score is still to be estimated by the
  // user.
  expect(handedIn(phone)).toMatchObject([{ answer: ['A'], isRight: false }, { answer: ['A', 'C'], isRight: true }, { answer: ['A'], isRight: false }, { answer: ['我的看法'] }])
})

test('stops the clock while the page is covered, and for good when the time is up', async ({ phone, page }) => {
  await page.clock.install()
  await sit(phone, [SINGLE], 1)
  const clock = phone.top.getByRole('timer')
  const hide = async () => {
    await phone.toUrl(Pages.ABOUT)
    await phone.expectAddress(Pages.ABOUT)
    // Ten minutes pass while another page covers the test. If the clock ran on, it would show
    // about 01:50 and not 02:00 or 01:59.
    await page.clock.runFor(600_000)
    await phone.pressBack()
  }
  await hide()
  await expect(clock).toHaveText(/^(02:00|01:59):/)

  await page.clock.runFor('02:00:00')
  await expect(phone.top).toContainText('考试时间已到')
  await button(phone, '取消').click()
  // Coming back to the page must not start the clock again or repeat the dialog, even after three
  // more seconds.
  await hide()
  await expect(clock).toBeVisible()
  await page.clock.runFor(3000)
  await expect(clock).toHaveText('00:00:00')
  await expect(phone.top.getByRole('dialog')).toHaveCount(0)
})

test('turns to the next question on a swipe without choosing an option, and keeps the sheet over a case where the user has pulled it', async ({ phone, page }) => {
  const drag = async ([x, y]: number[], [toX, toY]: number[]) => {
    await page.mouse.move(x, y)
    await page.mouse.down()
    await page.mouse.move(toX, toY, { steps: 4 })
    await page.mouse.up()
  }
  const gripTop = async () => (await button(phone, '拖动查看材料').boundingBox())!.y

  await sit(phone, [SINGLE, OF_CASE], 1)
  // Hovering scrolls the option into view, so the position measured next holds for the drag.
  await option(phone, 0).hover()
  const { y } = (await option(phone, 0).boundingBox())!
  // The swipe starts on an option and moves 200 pixels to the left. It must turn the page, and the
  // check further down shows that it chose nothing.
  await drag([300, y + 10], [100, y + 10])
  await expectPlace(phone, '2/2')

  const atRest = await gripTop()
  await drag([180, atRest + 20], [180, atRest + 120])
  await jumpTo(phone, 1)
  await expect(phone.top.getByRole('radio', { checked: true })).toHaveCount(0)
  await jumpTo(phone, 2)
  // The grip was pulled from 20 to 120 pixels below its resting place, so it must now be 100
  // lower, to within half a pixel, even after a visit to another question.
  expect(await gripTop()).toBeCloseTo(atRest + 100, 0)

  await phone.restart()
  await expectPlace(phone, '2/2') // also without any answer
})

test('as a web page, lists the papers of the subject in its address, and has a description only while it is shown', async ({ phone, page }) => {
  const keywords = page.locator('meta[name=keywords]')
  await phone.open(`${Pages.PAPERS}?pid=1&code=erjian-fagui`, { runsAs: 'web' })
  await expect(keywords).toHaveAttribute('content', /法规及相关知识历年真题/)
  await go(phone, /法规及相关知识》真题/)
  // The list is still open below the paper, but its description must go while it is covered, and
  // its title must return with it.
  await expect(keywords).toHaveCount(0)
  await phone.pressBack()
  await expect(page).toHaveTitle(/^二级建造师建设工程法规及相关知识历年真题/)
})
