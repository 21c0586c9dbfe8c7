/*
 * Checks that values are limited to the range and then cut down to a full step.
 */
import { expect, it } from 'vitest'
import { snapped } from './snapped'

// 0.3 / 0.1 gives 2.9999999999999996, which must still count as 3 steps.
it.each([
  [43.9, 1, 43],
  [-5, 1, 0],
  [120, 1, 100],
  [43.333, 0.1, 43.3],
  [0.3, 0.1, 0.3],
])('snaps %d by steps of %d to %d', (value, step, wanted) => {
  expect(snapped(value, { min: 0, max: 100, step })).toBe(wanted)
})
