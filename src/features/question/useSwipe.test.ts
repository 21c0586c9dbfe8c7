import { expect, it } from 'vitest'
import { swipeStep } from './useSwipe'

it.each([
  [-30, 5, 1],
  [30, -5, -1],
  [-15, 0, 0],
  [-30, 25, 0],
])('a finger that goes %i across and %i down, of 100, moves by %i', (across, down, step) => {
  expect(swipeStep(across, down, 20)).toBe(step)
})
