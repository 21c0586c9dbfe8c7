import { expect, it } from 'vitest'
import { accuracyOf, timeUsed } from './figures'

it.each([
  [{ rightCount: 29, totalCount: 50 }, 58],
  [{ rightCount: 2, totalCount: 3 }, 66],
  [{ totalCount: 8 }, 0],
  [{ rightCount: 0, totalCount: 0 }, 0],
  [undefined, 0],
])('for %o, calculates an accuracy of %i percent', (objective, rate) => {
  expect(accuracyOf(objective)).toBe(rate)
})

it.each([[59, '00:00:59'], [60, '00:01:00'], [3725, '01:02:05'], [90_000, '25:00:00']])('shows %i seconds as %s', (seconds, text) => {
  expect(timeUsed(seconds)).toBe(text)
})
