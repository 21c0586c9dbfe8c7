/*
 * Checks on a fake clock that a throttle closes for its owner only and reopens on time.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { throttleCalls } from './outsideHelpers'
import { throttle } from './throttle'

beforeEach(() => vi.useFakeTimers())
afterEach(() => vi.useRealTimers())

it('runs the first call and ignores all others until its time is over', () => {
  const opened: string[] = []
  // A window of 0 ms never closes, so this inner throttle must not swallow the page.
  const toUrl = (page: string) => throttle(() => opened.push(page), 0) // the app also limits how often pages open
  const open = (page: string) => throttleCalls(() => toUrl(page), 500, true)
  expect(open('first')).toBe(true)
  vi.advanceTimersByTime(499)
  expect(open('second')).toBe(false)
  // Exactly 500 ms after the first call, the next one runs again.
  vi.advanceTimersByTime(1)
  expect(open('third')).toBe(true)
  expect(opened).toEqual(['first', 'third'])
})

// Each `{}` is a new owner, because owners are compared by identity.
it('different owners do not stop each other, even if one calls `throttle` inside the action of another', () => {
  const opened = vi.fn()
  throttle(() => throttle(opened, 500, {}), 500, {})
  throttle(opened, 500, {})
  expect(opened).toHaveBeenCalledTimes(2)
})
