// @vitest-environment node
import { describe, expect, it, onTestFinished, vi } from 'vitest'
import { Exam } from '@/api'
import type { AnswerEntry, AttemptQuery, PaperSheet, TestSubmission } from '@/api/attempt'
import { TestType } from '@/api/attempt'
import { papersOf, PaperType, questionsIn } from '../../content/papers'
import { questionById, questionsOf } from '../../content/pool'
import { useService } from '../../testService'
import { DAY } from '../../time'
import { LI, WANG } from '../account/samples'
import { clearAnswers, figuresOf, latestAnswers, logAnswer } from './log'
import { periodicPaper } from './periodic'
import { ownQuestionsOf } from './questions'
import { sampleEntry } from './samples'
import { answers, papers, wrongQuestions, wrongRules } from './tables'

const service = useService()

/**
 * The cases below depend on the order of the sample papers: lixiaolei may open the first mock
 * paper, but is refused the second.
 */
const [FREE, FOR_MEMBERS] = papersOf(1011, { type: PaperType.mock })
const [FIRST, SECOND] = questionsIn(FREE)
const TWO_GROUPS = questionById(10121201)!

/**
 * Joins the sections into one list in paper order, so the tests can take index 0 for FIRST and
 * index 1 for SECOND.
 */
const stubsOf = ({ bigItemList }: PaperSheet) => bigItemList.flatMap(({ smallItemList }) => smallItemList)
const ofLi = <Row extends { uid: number }>(rows: Row[]) => rows.filter(({ uid }) => uid === LI.uid)

/**
 * Opens a paper over the service and returns calls that are tied to this attempt. `more` is spread
 * last, so it can replace the mode or pass a `testId` to continue an earlier attempt.
 */
async function sit(paperId: number, more: Partial<AttemptQuery> = {}, userName = LI.userName) {
  const ask = service.as(userName)
  const opened = await ask(Exam.SIMPLE_CONTENT, { isTest: 1, paperId, type: 1, mode: 'zt', ...more })
  // A refused opening has no model. The id then becomes 0 instead of throwing here, so that a test
  // can check `opened.resultCode`.
  const testId = opened.model?.recid ?? 0
  // Each call reports 60 seconds unless `rest` says otherwise; the test of the working time counts
  // on this.
  const write = (endpoint: typeof Exam.FINISH) => (answerList: AnswerEntry[], rest?: Partial<TestSubmission>) =>
    ask(endpoint, { testId, realTime: 60, answerList, ...rest })
  return {
    ask,
    opened,
    testId,
    save: write(Exam.FINISHI_TEMP),
    handIn: write(Exam.FINISH),
    // With `isTest: 0` the attempt is only read, which also works after the hand-in, when `isTest:
    // 1` is refused.
    review: async () => stubsOf((await ask(Exam.SIMPLE_CONTENT, { isTest: 0, testId })).model!),
    bodyOf: async (id: number) => (await ask(Exam.SIMPLE_QUESTIONS, { testId, questionIds: [id] })).model![id],
  }
}

it('marks a paper, counts a repeated hand-in once, and refuses later answers', async () => {
  const test = await sit(FREE.id)
  await test.handIn([sampleEntry(FIRST), { ...sampleEntry(SECOND, false), isMark: 1 }])
  // Only answers are compared, not marks: this entry for SECOND has lost its `isMark`, and the
  // repeated hand-in still succeeds without changing anything.
  expect((await test.handIn([sampleEntry(FIRST), sampleEntry(SECOND, false)])).resultCode).toBe('SUCCESS')
  // Now SECOND has another answer than the one handed in, so the user must be told that it does
  // not count.
  expect((await test.handIn([sampleEntry(SECOND)])).resultCode).toBe('HANDED_IN')
  expect((await test.save([sampleEntry(FIRST, false)])).resultCode).toBe('HANDED_IN')
  expect((await test.ask(Exam.SIMPLE_CONTENT, { isTest: 1, paperId: FREE.id, type: 1, mode: 'zt', testId: test.testId })).resultCode).toBe('HANDED_IN')

  // The third question was left open. After the hand-in it counts as wrong, while before it would
  // have no result.
  expect((await test.review()).slice(0, 3)).toMatchObject([{ result: true }, { result: false, isMark: true }, { result: false, myAnswer: [] }])
  // Two rows, since open questions are not logged and the repeated hand-in does not log again.
  expect(ofLi(service.rows(answers))).toHaveLength(2)
  expect(ofLi(service.rows(wrongQuestions))).toMatchObject([{ questionId: SECOND.id }])
})

it('does not send the right answers while an exam is running', async () => {
  const test = await sit(FREE.id)
  await test.save([sampleEntry(FIRST)])
  // Fails if even one key has such a name, also one whose value is undefined. The pattern is
  // anchored, so `myAnswer` may be present.
  expect(Object.keys(await test.bodyOf(FIRST.id))).not.toEqual(expect.arrayContaining([expect.stringMatching(/^(answer|analysis|result)$/)]))
  // A running exam does not count as having met the question, so the service asks for a right to
  // the bank, which this user lacks.
  expect((await test.ask(Exam.BACK_ANSWER, { questionId: FIRST.id, paperId: FREE.id })).resultCode).toBe('PERMISSION_ERROR')

  // An empty list does not erase the saved answer. Questions missing from a submission keep
  // theirs, so FIRST is still marked as right.
  await test.handIn([])
  expect(await test.bodyOf(FIRST.id)).toMatchObject({ result: true, analysis: FIRST.analysis })
})

it('offers a saved attempt again with each group of its answers, until a later attempt is handed in', async () => {
  const paperId = service.db.insert(papers)
    .values({ uid: LI.uid, tclassId: 1012, name: '', testType: TestType.point, questionIds: [TWO_GROUPS.id] }).returning().get().id
  const test = await sit(paperId)
  // The province must equal the one that `openTest` stores when the request names none. The
  // question type is left out and so matches every attempt.
  const last = async () => (await test.ask(Exam.LAST_TEST, { lianxiType: TestType.point, tclassId: 1012, provinceCode: 'quanguo2' })).model
  // The attempt is open but has never been saved, and only attempts with a `saveTime` are offered.
  expect(await last()).toBeFalsy()

  // The first group stays empty and must keep its place, so that 'C' comes back as the second
  // answer.
  await test.save([{ btid: 1, stid: TWO_GROUPS.id, groupList: [[], ['C']] }])
  expect(await last()).toBe(test.testId)
  // The id of FREE has no effect here: when an attempt is continued, its own paper is used, as the
  // single question in the reply shows.
  const again = await sit(FREE.id, { testId: test.testId })
  expect(stubsOf(again.opened.model!)).toMatchObject([{ stid: TWO_GROUPS.id, myAnswer: ['', 'C'] }])

  // The hand-in also sets `saveTime`, so this attempt becomes the latest and hides the older one,
  // which is still unfinished.
  await (await sit(paperId)).handIn([])
  expect(await last()).toBeFalsy()
})

it('marks saved answers in practice, and adds the time of each visit only once', async () => {
  const visit = await sit(FREE.id, { mode: 'bt' })
  const answerList = [sampleEntry(FIRST), sampleEntry(SECOND, false)]
  await visit.save(answerList)
  // A save sets the time to that of earlier visits plus this one, so both calls give 0 + 60 and
  // not 120.
  await visit.save(answerList) // repeated, as if the first reply was lost

  // Opening the attempt again turns its 60 seconds into earlier time. The hand-in then adds its
  // own 60, which makes the 120 in the report.
  const next = await sit(FREE.id, { mode: 'bt', testId: visit.testId })
  expect(stubsOf(next.opened.model!).slice(0, 3).map(({ result }) => result)).toEqual([true, false, undefined])
  await next.handIn(answerList)
  expect((await next.ask(Exam.TEST_REPORT, { testId: next.testId })).model).toMatchObject({ myTestTime: 120 })
})

it('does not show attempts to other users, nor questions that are not in the paper', async () => {
  const test = await sit(FREE.id)
  const foreign = questionsOf(1011).find(question => !questionsIn(FREE).includes(question))!
  expect(await test.bodyOf(foreign.id)).toBeUndefined()

  const zhao = service.as('zhaomin')
  expect((await zhao(Exam.FINISH, { testId: test.testId, realTime: 0, answerList: [] })).resultCode).toBe('NOT_FOUND')
  expect((await zhao(Exam.SIMPLE_CONTENT, { isTest: 0, testId: test.testId })).resultCode).toBe('NOT_FOUND')
  // An attempt of another user is not found, so the `testId` is ignored and zhaomin begins a new
  // attempt at the paper.
  expect((await sit(FREE.id, { testId: test.testId }, 'zhaomin')).testId).not.toBe(test.testId)
})

const today = periodicPaper(1011, TestType.daily)!
const tomorrow = new Date(Date.now() + DAY)
/**
 * The last eight digits of the id are the date. They are cut off and replaced: for 1 February
 * 2025, 2025 * 1e4 + 2 * 100 + 1 gives 20250201.
 */
const tomorrowsId = today.id - today.id % 1e8 + tomorrow.getFullYear() * 1e4 + (tomorrow.getMonth() + 1) * 100 + tomorrow.getDate()

it.each([
  ['a paper for members', FOR_MEMBERS.id, 'lixiaolei', 'PERMISSION_ERROR'],
  ['a paper for members, to a member', FOR_MEMBERS.id, 'hanmeimei', 'SUCCESS'],
  ['the paper of the day', today.id, 'lixiaolei', 'SUCCESS'],
  ['the paper of tomorrow', tomorrowsId, 'hanmeimei', 'NOT_FOUND'],
])('opens or refuses %s', async (_, paperId, userName, code) => {
  expect((await sit(paperId, {}, userName)).opened.resultCode).toBe(code)
})

it('opens an old paper only to users who have taken it or bought the bank', async () => {
  // Registered before the clock is changed, so that it is reset even if an expectation fails.
  // Otherwise later tests would run 20 days ahead.
  onTestFinished(() => void vi.useRealTimers())
  await sit(today.id)
  vi.setSystemTime(Date.now() + 20 * DAY)
  const codeFor = async (userName: string) => (await sit(today.id, {}, userName)).opened.resultCode
  // The first user took the paper while it was on offer, the second has the bank, and the third
  // has neither.
  expect(await Promise.all([LI.userName, 'hanmeimei', 'zhaomin'].map(codeFor))).toEqual(['SUCCESS', 'SUCCESS', 'PERMISSION_ERROR'])
})

it('marks the questions of an own bank, also written ones', async () => {
  const own = ownQuestionsOf({ bankId: 501 }, WANG, service.db)
  // The counts below need every question of the bank in the paper, so `questionCount` must not be
  // less than the size of the bank.
  const asked = { classId: 501, from: TestType.intelligent, questionCount: 100, tikuType: 'person' }
  const paperId = Number((await service.as(WANG.userName)(Exam.CREATE_EXERCISE_PAPER, asked)).model)
  expect((await sit(paperId)).opened.resultCode).toBe('NOT_FOUND')

  const test = await sit(paperId, { tikuType: 'person' }, WANG.userName)
  // Questions without a stored answer never get a result, so only the others can be counted as
  // right.
  const answerable = own.filter(question => question.answers.length)
  await test.handIn(own.map(question => sampleEntry(question, answerable.includes(question))))
  expect((await test.review()).filter(({ result }) => result)).toHaveLength(answerable.length)
  const records = await test.ask(Exam.TEST_LIST, { tikuType: 'person', tclassId: 501, pageNum: 1, pageSize: 10 })
  expect(records.model!.datas[0].unscoredCount).toBe(0)

  const blank = await sit(paperId, { tikuType: 'person' }, WANG.userName)
  await blank.handIn([])
  const { model } = await blank.ask(Exam.TEST_REPORT, { testId: blank.testId })
  expect([model!.notDoneCount, model!.objective!.notDoneCount]).toEqual([own.length, own.length])
})

describe('the wrong-question book', () => {
  // Only 1 and the empty string put open questions into the book; 0 and a missing flag do not.
  it.each([[1, FREE.questionCount], ['', FREE.questionCount], [0, 0], [undefined, 0]] as const)(
    'with errorFlag %j gets %i unanswered questions',
    async (errorFlag, count) => {
      await (await sit(FREE.id)).handIn([], { errorFlag })
      expect(ofLi(service.rows(wrongQuestions))).toHaveLength(count)
    },
  )

  // The rule is the number of right answers in a row that removes a question, and 0 keeps it for
  // good. In 'wrrwrr' the second mistake restarts the count, so it ends at 2 of 3.
  it.each([
    [0, 'wrrr', true],
    [1, 'wr', false],
    [3, 'wrrwrr', true],
    [3, 'wrrr', false],
  ])('with the rule %i, after the answers %s, contains the question: %s', (rule, given, holds) => {
    service.db.insert(wrongRules).values({ uid: LI.uid, rule }).run()
    for (const mark of given) logAnswer({ question: FIRST, answer: mark === 'r' ? FIRST.answers : ['Z'], testType: 10 }, LI, service.db)
    expect(ofLi(service.rows(wrongQuestions))).toHaveLength(Number(holds))
  })
})

it('counts the latest answer to each question, and no answer after a fresh start, which does not change the report', async () => {
  await (await sit(FREE.id)).handIn([sampleEntry(FIRST, false), sampleEntry(SECOND, false)])
  const test = await sit(FREE.id)
  // SECOND is left open and adds no log row, so its wrong answer from the first attempt remains
  // the latest: 1 right of 2 gives 50.
  await test.handIn([sampleEntry(FIRST)])
  const scope = { uid: LI.uid, tclassId: 1011 }
  expect(figuresOf(latestAnswers(scope, service.db))).toEqual({ count: 2, right: 1, wrong: 1, rightRate: 50 })

  clearAnswers(scope, service.db)
  expect(latestAnswers(scope, service.db)).toEqual([])
  // The report reads the logged rows of its attempt, so a fresh start must leave these rows in
  // place.
  expect((await test.review())[0].result).toBe(true)
})

it('collects a question once, and lets only the owner change collections and notes', async () => {
  const [li, zhao] = [service.as('lixiaolei'), service.as('zhaomin')]
  const collect = async () => (await li(Exam.ADD_COLLECT, { type: 1, collectId: FIRST.id, title: '', tclassId: 1011 })).model!
  const about = { dataId: FIRST.id, type: 'ShiTi' }
  const collectId = await collect()
  const note = async () => (await li(Exam.ADD_OR_UPDATE_USER_NOTE, { ...about, content: ' 易错 ' })).model!
  await note() // the app sends it again if the reply was lost
  const noteId = await note()

  // The replies to these three calls are not checked; what counts is that the record and the note
  // of the owner are unchanged afterwards.
  await zhao(Exam.CANCEL_COLLECT, { id: collectId })
  await zhao(Exam.ADD_OR_UPDATE_USER_NOTE, { ...about, id: noteId, content: '改掉' })
  await zhao(Exam.DELETE_USER_NOTE, { id: noteId })
  expect(await collect()).toBe(collectId)
  // The list must have exactly one entry, so the repeated note was not stored twice. The spaces
  // around the text are kept.
  expect((await li(Exam.GET_USER_NOTE, about)).model).toMatchObject([{ content: ' 易错 ' }])
  expect((await zhao(Exam.GET_USER_NOTE, about)).model).toEqual([])
})
