// @vitest-environment node
import { afterEach, expect, it, vi } from 'vitest'
import { Exam } from '@/api'
import { PaperSource, TestType } from '@/api/attempt'
import { EstimationStatus } from '@/api/paper'
import type { LoreNode } from '@/api/practice'
import { examOf } from '../../content/catalogue'
import { sectionsOf } from '../../content/paperSections'
import { pointPath, questionsOf } from '../../content/pool'
import type { Question } from '../../content/types'
import { useService } from '../../testService'
import { daysAgo } from '../../time'
import { LI } from '../account/samples'
import { beginTest, handIn } from '../paper/attempts'
import { logAnswer } from '../paper/log'
import { nextExamDate } from './plan'

const service = useService()
afterEach(() => vi.useRealTimers())

const bank = questionsOf(1011)
const [first, second] = bank
const elsewhere = bank.at(-1)!

const give = (question: Question, isRight: boolean, { testType = TestType.point as number, addTime = Date.now() } = {}) =>
  logAnswer({ question, answer: ['A'], verdict: { isRight, score: 0 }, testType, addTime }, LI, service.db)

const treeOf = async (user?: string) => (await service.as(user)(Exam.GET_LORE_TREE_BY_CODE, { code: 'erjian-guanli' })).model!

const countsOf = async (user?: string, provinceCode = 'quanguo') =>
  (await service.as(user)(Exam.GET_TCLASS_COUNTS_BY_ID, { tclassId: 1011, provinceCode, tikuType: 'system' })).model!

const sum = (points: LoreNode[], figure: 'counts' | 'testcount') => points.reduce((total, point) => total + point[figure]!, 0)

it('counts the same questions for the subject, in the tree and on each level of the tree', async () => {
  const tree = await treeOf()
  expect(sum(tree, 'counts')).toBe((await countsOf()).xcounts)
  expect(sum(tree[0].childLores!, 'counts')).toBe(tree[0].counts)
  expect((await countsOf(undefined, 'beijing')).xcounts).toBeGreaterThan(bank.length)
})

it('counts a question once, by its latest answer, and only for the user who gave it', async () => {
  give(first, false)
  give(second, false)
  give(first, true, { addTime: Date.now() + 1 })
  give(elsewhere, true, { testType: TestType.sequence })

  const tree = await treeOf('lixiaolei')
  expect(tree[0]).toMatchObject({ testcount: 2, rightRate: 50, lastQuestionId: first.id })
  expect(sum(tree, 'testcount')).toBe(2)
  expect(await countsOf('lixiaolei')).toMatchObject({ errorCounts: 2, sequenceCount: 1, aiCount: 0 })
  expect(sum(await treeOf('wangfang'), 'testcount')).toBe(0)
})

it('clears a point and all points below it, but no others', async () => {
  give(first, true)
  give(elsewhere, true)
  const loid = pointPath(first.pointId)[0].id
  await service.as('lixiaolei')(Exam.CLEAR_LORE_TEST, { tclassId: 1011, loid, provinceCode: 'quanguo2', isJingpin: 0 })

  const tree = await treeOf('lixiaolei')
  expect([tree[0].testcount, sum(tree, 'testcount')]).toEqual([0, 1])
  expect((await treeOf('hanmeimei'))[0].testcount).toBeGreaterThan(0)
})

it('shows a point as locked only to users who have not bought the bank', async () => {
  expect((await treeOf('lixiaolei')).at(-1)!.isFree).toBe('N')
  expect((await treeOf('hanmeimei')).at(-1)!.isFree).toBe('Y')
})

it('returns the id of the weekly test after the hand-in, and no test for a subject without questions', async () => {
  const weekly = async (tclassId: number) => (await service.as('lixiaolei')(Exam.GET_MOKAO, { tclassId })).model!
  const [{ id }] = await weekly(1011)
  const paper = { source: PaperSource.periodic, paperId: id, tclassId: 1011, name: '', testType: TestType.weekly, sections: sectionsOf([first]) }
  const test = beginTest(paper, { uid: LI.uid, mode: 'zt', provinceCode: 'quanguo2' }, service.db)
  expect((await weekly(1011))[0].testId).toBeUndefined()

  handIn(test, { answerList: [], realTime: 1 }, service.db)
  expect((await weekly(1011))[0].testId).toBe(test.id)
  expect(await weekly(1022)).toEqual([])
})

it('compares the plan only with the answers of today', async () => {
  give(first, false, { addTime: daysAgo(1) })
  give(second, true)
  const { model } = await service.as('lixiaolei')(Exam.GET_USER_EXAM_PLAN, { appid: 'app', examId: 101, subjectId: 1011, provinceCode: 'quanguo2' })
  expect(model).toMatchObject({ userAskCount: 1, userAskRightRate: 100 })
  expect(model!.planId).toBeUndefined()
})

it.each([
  ['2027-06-01T23:00', '2027-06-01'],
  ['2027-06-02T00:00', '2028-06-01'],
])('at %s the next exam is on %s', (now, date) => {
  vi.setSystemTime(new Date(now))
  expect(nextExamDate(examOf(101)!)).toBe(date)
})

it('lists the paper of the next exam for estimation, as booked for a user with a reminder', async () => {
  vi.setSystemTime('2026-12-01T12:00')
  const li = service.as(LI.userName)
  const coming = async () => (await li(Exam.GET_MINAPP_REAL_PAPER_LIST, { tclassId: 23252 })).model!.at(-1)
  expect(await coming()).toMatchObject({ paperName: expect.stringMatching(/^2027年一级建造师/), showStatus: EstimationStatus.toBook })

  const plan = { examId: 102, subjectId: 1021, examDate: '2027-09-12', studyTime: '20:00', qcount: 50, qrate: 80 }
  await li(Exam.SAVE_EXAM_PLAN, { ...plan, isSubscribe: 1, appid: 'app' })
  expect(await coming()).toMatchObject({ showStatus: EstimationStatus.booked })
})

it('counts the questions of a province separately from those of the whole country', async () => {
  give(first, true)
  give(questionsOf(1011, { region: 'beijing' }).find(({ region }) => region)!, false)
  const { model } = await service.as(LI.userName)(Exam.SUBJECT_DETAIL, { tclassId: 1011, tikuType: 'system', provinceCode: 'beijing' })
  expect(model).toMatchObject({ qcount: 1, rightRate: 100, provinceStudy: { beijing: { qcount: 2, rightRate: 50 } } })
})
