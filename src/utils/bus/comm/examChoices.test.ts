import { expect, it } from 'vitest'
import { getDate, getTotalNum, objToArray, objToArray2 } from './examChoices'

it.each([
  [30, false, 5],
  [30, true, 30],
  [5, false, 5],
  [35, false, 5],
  [35, true, 35],
  [0, true, 5],
])('when the user chooses %i questions and membership is %s, gives %i', (count, isMember, allowed) => {
  expect(getTotalNum(count, isMember)).toBe(allowed)
})

const options = { A: '借方', B: '贷方' }
const checked = (group: ReturnType<typeof objToArray>) => group.filter(({ isCheck }) => isCheck).map(({ num }) => num)

it.each([
  [['AB'], ['A', 'B']],
  [['B'], ['B']],
  [['C'], []],
  [undefined, []],
])('marks the chosen answers %o', (chosen, marked) => {
  expect(checked(objToArray(options, chosen))).toEqual(marked)
})

it('marks the answer of each group of options, and nothing in groups without an answer', () => {
  expect(objToArray2([options, options, options], ['A', 'B']).map(checked)).toEqual([['A'], ['B'], []])
})

it.each([
  ['2024-01-31', 1, { fullDate: '2024-02-01', year: 2024, month: '02', date: '01', day: 4 }],
  ['2024-03-01', -1, { fullDate: '2024-02-29', year: 2024, month: '02', date: '29', day: 4 }],
])('finds the day %s%i', (date, offset, expected) => {
  expect(getDate(date, offset)).toEqual(expected)
})
