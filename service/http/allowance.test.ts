/*
 * Spends from an allowance of 10: 6 + 5 is refused and not counted, so 6 + 4 still fits exactly.
 */
import { expect, it, onTestFinished, vi } from 'vitest'
import { HOUR } from '../time'
import { openAllowance } from './allowance'

it('refuses who has used up an hour\'s share, until the next hour, and nobody else', () => {
  // Must come before `openAllowance`, whose hourly interval would otherwise follow the real clock.
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const spend = openAllowance(10)
  spend('one', 6)
  expect(() => spend('one', 5)).toThrow('请稍后再试')
  spend('one', 4)
  spend('other', 10)

  vi.advanceTimersByTime(HOUR)
  spend('one', 10)
})
