/*
 * Checks accuracy and open questions at their limits: 2 of 3 right gives 66. In floating point,
 * 0.57 * 100 falls just below 57, so plain rounding down would give 56.
 */
import { expect, it } from 'vitest'
import { progressOf } from './progress'

it.each([
  ['rounds the accuracy down', { testData: { count: 3, errorCount: 1 }, total: 10 }, 66, 7],
  ['calculates an accuracy of 57 percent without a rounding error', { testData: { count: 100, errorCount: 43 }, total: 100 }, 57, 0],
  ['uses the known total if the service sends none', { testData: {} }, 0, 40],
  ['never counts fewer than 0 open questions', { testData: { count: 12 }, total: 10 }, 100, 0],
])('%s', (_, statis, accuracy, open) => {
  expect(progressOf(statis, 40)).toMatchObject({ accuracy, open })
})
