import { expect, it } from 'vitest'
import { TestMode, TestType } from '@/api/attempt'
import type { TestRecord } from '@/api/records'
import { resumptionOf, retakeOf } from './retake'

const SYSTEM = { isOwn: false, isMyIndex: false }

const record = (testType: number, mode: TestRecord['mode']): TestRecord =>
  ({ id: 1, pid: 7, paperName: '', testType, mode, iscomplete: 1, startTime: {}, tclassId: 1011, totalQuestion: 5, newProvinceCode: 'beijing' })

it.each([
  ['an exam', record(TestType.mock, 'zt'), undefined, { mode: 1, type: 1 }, false],
  ['a weekly test', record(TestType.weekly, 'zt'), undefined, { mode: 1, type: 5 }, false],
  ['a recited paper as an exam', record(TestType.past, 'bt2'), undefined, { mode: 1, type: 2 }, true],
  ['a recited weekly test as an exam', record(TestType.weekly, 'bt2'), undefined, { mode: 1, type: 5 }, true],
  ['a recited paper to recite', record(TestType.past, 'bt2'), TestMode.recite, { mode: 3, type: 2 }, false],
  ['recited practice', record(TestType.intelligent, 'bt2'), undefined, { mode: 2, type: 4 }, false],
])('reopens %s', (_, taken, wished, query, asksForUnfinished) => {
  const opening = retakeOf(taken, SYSTEM, wished)
  expect(opening.query).toMatchObject({ ...query, newProvinceCode: undefined })
  expect(!!opening.last).toBe(asksForUnfinished)
})

it.each([
  ['zt', TestMode.exam],
  ['bt', TestMode.answer],
] as const)('continues a saved attempt in its own mode ("%s")', (mode, sat) => {
  const { query, last } = resumptionOf(record(TestType.mock, mode), SYSTEM)
  expect([query.testId, query.mode, last]).toEqual([1, sat, undefined])
})

it('needs no right for the user\'s own banks, and keeps the region of a record if the page lists all classes', () => {
  expect(retakeOf(record(TestType.intelligent, 'bt'), { ...SYSTEM, isOwn: true })).toMatchObject({ access: undefined, query: { tikuType: 1 } })
  expect(retakeOf(record(TestType.mock, 'zt'), { ...SYSTEM, isMyIndex: true }).query.newProvinceCode).toBe('beijing')
})
