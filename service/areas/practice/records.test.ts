/*
 * Checks what users find in their wrong-question book, their test records, their help groups and
 * their exam plan. The tests call the service as different sample users and compare the replies
 * with each other or with rows of the database. Some put questions or tests directly into the
 * database first, where the way through the requests would be long. Several depend on the exact
 * sample data, such as the two records of Han in subject 1011, so a change to the samples can
 * break them.
 */
import { expect, it } from 'vitest'
import { Exam, User } from '@/api'
import { PaperSource } from '@/api/attempt'
import { EXAM_ROOM_HELP } from '@/api/help'
import { papersOf, PaperType } from '../../content/papers'
import { questionsOf } from '../../content/pool'
import { useService } from '../../testService'
import { HAN, LI, WANG, ZHAO } from '../account/samples'
import { ownQuestionsOf } from '../paper/questions'
import { sampleEntry, sampleTest } from '../paper/samples'
import { papers } from '../paper/tables'
import { enterWrongBook } from '../paper/wrongBook'
import { examPlans } from './tables'

const service = useService()

const FIRST_PAGE = { pageNum: 1, pageSize: 50 }
const book = { classId: 1011, className: '' }
/**
 * The requests that make a paper do not return its questions, so the tests read them from the last
 * row of the table. It must be called before another paper is made.
 */
const lastPaper = () => service.rows(papers).at(-1)!.questionIds

it('counts the same wrong questions in the tree, in the list and in a paper for one point', async () => {
  const han = service.as(HAN.userName)
  const tree = (await han(Exam.ERROR_QUESTION_LORE, book)).model!
  const list = (await han(Exam.ERROR_QUESTION_LIST, { ...book, ...FIRST_PAGE })).model!
  expect(list.totalCount).toBeGreaterThan(5)
  // The sum covers the top level of the tree only. It equals the list's total if each wrong
  // question falls under exactly one of these points.
  expect(tree.reduce((sum, { errorcount }) => sum + errorcount!, 0)).toBe(list.totalCount)

  await han(Exam.ERROR_LORE_TO_PAPER, { ...book, loId: tree[1].loId })
  expect(lastPaper()).toHaveLength(tree[1].errorcount!)
})

it('gives each wrong question its turn, and more than five at a time only to a member', async () => {
  const li = service.as(LI.userName)
  const wrong = questionsOf(1011).slice(0, 7)
  // An empty answer is enough to enter a question as wrong, so no test has to be taken first.
  for (const question of wrong) enterWrongBook(question, [], LI, service.db)
  expect((await li(Exam.ERROR_TO_PAPER, { ...book, questionCount: 10 })).resultCode).toBe('PERMISSION_ERROR')

  const paperId = (await li(Exam.ERROR_TO_PAPER, book)).model!
  const testId = (await li(Exam.SIMPLE_CONTENT, { isTest: 1, paperId, type: PaperSource.exercise, mode: 'zt' })).model!.recid
  // A question has had its turn only once its paper is handed in, so the test opens the paper for
  // a record id and finishes it before asking for the next one.
  await li(Exam.FINISH, { testId, realTime: 1, answerList: wrong.slice(0, 5).map(question => sampleEntry(question)) })
  await li(Exam.ERROR_TO_PAPER, book)
  // Seven questions were entered and the first paper took five. The two that are left, at index 5
  // and 6, must open the second paper.
  expect(lastPaper().slice(0, 2)).toEqual(wrong.slice(5).map(({ id }) => id))
})

it('keeps the wrong-question book and the records of an own bank separate from the others', async () => {
  const wang = service.as(WANG.userName)
  const own = { classId: 501, className: '', tikuType: 'person' } as const
  const [question] = ownQuestionsOf({ bankId: own.classId }, WANG, service.db)
  enterWrongBook(question, [], WANG, service.db)
  // For arrays toMatchObject also compares the length, so a question from another bank in this
  // list would fail the test.
  expect((await wang(Exam.ERROR_QUESTION_LIST, { ...own, ...FIRST_PAGE })).model!.datas).toMatchObject([{ title: question.stem }])

  const paperId = (await wang(Exam.ERROR_TO_PAPER, own)).model!
  await wang(Exam.SIMPLE_CONTENT, { isTest: 1, paperId, type: PaperSource.exercise, mode: 'bt2', tikuType: 'person' })
  expect((await wang(Exam.TEST_CLASS_LIST, { tikuType: 'person' })).model).toEqual([{ id: 501, pathName: '个人题库-施工管理错题整理' }])
  // The record opened above belongs to an own bank and must not show up among the system's banks.
  expect((await wang(Exam.TEST_CLASS_LIST, { tikuType: 'system' })).model).toEqual([])
})

it('lets users delete only their own records, and sends no score before the hand-in', async () => {
  const [han, li] = [service.as(HAN.userName), service.as(LI.userName)]
  const read = async () => ({
    wrong: (await han(Exam.ERROR_QUESTION_LIST, { ...book, ...FIRST_PAGE })).model!.datas,
    records: (await han(Exam.TEST_LIST, { tclassId: 1011, ...FIRST_PAGE })).model!.datas,
  })
  const before = await read()
  // The first record is still open and must not reveal the number of right answers; the second one
  // is handed in and shows it.
  expect(before.records.map(({ iscomplete, rightQuestion }) => [iscomplete, !!rightQuestion])).toEqual([[0, false], [1, true]])

  // Li sends the ids of Han's entries and records, and also clears a whole book. Each request may
  // touch only rows of the sender, so Han's lists must stay equal to the copy read before.
  await li(Exam.REMOVE_MY_ERROR, { tclassId: 1011, ids: before.wrong.map(({ id }) => id) })
  await li(User.DELETE_ALL_ERROR, { tclassId: 1011 })
  await li(Exam.DELETE_TEST_REC, { tclassId: 1011, pks: before.records.map(({ id }) => id) })
  expect(await read()).toEqual(before)
})

it('shows which records are estimations only to a client that asks for it', async () => {
  const past = papersOf(1012, { type: PaperType.past })
  // The estimation is dated one day ago and the other paper two days ago, which puts the
  // estimation first in the list.
  for (const [at, paper] of [past.find(one => one.isForEstimation)!, past.find(one => !one.isForEstimation)!].entries()) {
    sampleTest(paper, { days: at + 1 }, LI, service.db)
  }
  const modes = async (isGufen?: 1) =>
    (await service.as(LI.userName)(Exam.TEST_LIST, { tclassId: 1012, ...FIRST_PAGE, isGufen })).model!.datas.map(({ mode }) => mode)

  // Without the flag an estimation is reported with the same mode as an ordinary test.
  expect([await modes(1), await modes()]).toEqual([['gf', 'zt'], ['zt', 'zt']])
})

it('counts each friend once in a group, and gives the paper only to its members', async () => {
  const [free, forMembers] = papersOf(1011, { type: PaperType.mock })
  const activity = { helpType: EXAM_ROOM_HELP, activityId: free.id }
  const [li, zhao] = [service.as(LI.userName), service.as(ZHAO.userName)]
  expect((await li(Exam.ACTIVITY_START_HELP, { ...activity, activityId: forMembers.id })).resultCode).toBe('NOT_FOUND')

  const helpId = (await li(Exam.ACTIVITY_START_HELP, activity)).model as number
  // A second start must return the running group and not open a new one.
  expect(await li(Exam.ACTIVITY_START_HELP, activity)).toMatchObject({ resultCode: 'run', model: { helpId } })
  // Li's help for the own group and Han's repeated help must not fill it, so the paper stays
  // locked after these three calls.
  for (const friend of [li, service.as(HAN.userName), service.as(HAN.userName)]) await friend(Exam.ACTIVITY_HELP, { helpId })
  expect((await li(Exam.CHECK_HELP_AUTH, activity)).resultCode).toBe('PERMISSION_ERROR')

  await service.as(WANG.userName)(Exam.ACTIVITY_HELP, { helpId })
  expect((await li(Exam.GET_MY_MATERIALS, { page: 1, limit: 10, materialType: 'paper' })).model!.datas).toMatchObject([{ materialId: free.id }])
  // Wang has completed the group. Zhao comes too late, is not counted as a member and gets no
  // access to the paper either.
  expect((await zhao(Exam.ACTIVITY_HELP, { helpId })).resultCode).toBe('FULL')
  expect((await zhao(Exam.CHECK_HELP_AUTH, activity)).resultCode).toBe('PERMISSION_ERROR')
})

it('refuses a plan for an exam that is over, but lets the user switch its reminder off', async () => {
  const han = service.as(HAN.userName)
  const over = { appid: 'app', examId: 101, subjectId: 1011, examDate: '2020-01-01', studyTime: '07:00', qcount: 50, qrate: 80 } as const
  service.db.update(examPlans).set({ isReminded: true }).run()
  expect((await han(Exam.SAVE_EXAM_PLAN, { ...over, isSubscribe: 1 })).resultMsg).toBe('考试时间已过，请重新选择')
  expect((await han(Exam.SAVE_EXAM_PLAN, { ...over, isSubscribe: 0 })).resultCode).toBe('SUCCESS')
  // Only the reminder has changed. The goal is still the 20 of the sample plan and not the 50 of
  // the refused draft.
  expect(service.rows(examPlans)).toMatchObject([{ isReminded: false, qcount: 20 }])
})
