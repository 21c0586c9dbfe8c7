/*
 * Versions compare number by number, so 8.0.7 is older than 8.0.68.
 */
import { expect, it } from 'vitest'
import { compareVersion } from './version'

it.each([
  ['5.6.10', '5.6.5', 1],
  ['5.7', '5.6.5', 1],
  ['8.0.7', '8.0.68', -1],
  ['2.19', '2.19.0', 0],
])('%s against %s: %d', (one, other, order) => {
  expect(compareVersion(one, other)).toBe(order)
})
