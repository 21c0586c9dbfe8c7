/*
 * Drives the countdown with fake timers and reads the events it has emitted. Time moves only when
 * a test advances it, so pauses and restarts give exact numbers.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import type { TimeData } from '@/utils/comm/core/time'
import uCountDown from './uCountDown.vue'

enableAutoUnmount(afterEach)
beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

function open(props: object) {
  const clock = mount(uCountDown, { props })
  // Needs at least one `change` event; without one, `emitted` gives undefined and the call throws.
  const reports = () => clock.emitted<[TimeData]>('change')!.map(([parts]) => parts)
  return {
    clock,
    reports,
    // Leaves out days and hours, so it suits only times below an hour.
    seconds: () => reports().map(({ minutes, seconds }) => minutes * 60 + seconds),
    finished: () => clock.emitted('finish')?.length ?? 0,
  }
}

// The first 0 stands for the last second, while up to 999 ms are left; the second is the exact
// end, with the milliseconds at 0 too. That is why nothing has finished after 2900 ms.
it('reports each second once, and finishes at exactly zero', () => {
  const { reports, seconds, finished } = open({ time: 3000 })
  vi.advanceTimersByTime(2900)
  expect(finished()).toBe(0)

  vi.advanceTimersByTime(60_000)
  expect(seconds()).toEqual([3, 2, 1, 0, 0])
  expect(reports().at(-1)).toEqual({ days: 0, hours: 0, minutes: 0, seconds: 0, milliseconds: 0 })
  expect(finished()).toBe(1)
})

it.each([0, -5000])('finishes at once when %i ms are left', (time) => {
  const { seconds, finished } = open({ time })
  vi.advanceTimersByTime(5000)
  expect(seconds()).toEqual([0])
  expect(finished()).toBe(1)
})

// The new time replaces the 10 seconds already counted. Of the 40 seconds after it only 10 count,
// 90 − 5 − 5 = 80, as the clock stands still for 30.
it('starts again from a new time, and does not count during a pause', async () => {
  const { clock, seconds } = open({ time: 60_000, format: 'mm:ss' })
  vi.advanceTimersByTime(10_000)
  await clock.setProps({ time: 90_000 })
  expect(seconds().at(-1)).toBe(90)
  expect(clock.text()).toBe('01:30')

  vi.advanceTimersByTime(5000)
  clock.vm.pause()
  vi.advanceTimersByTime(30_000)
  expect(seconds().at(-1)).toBe(85)

  clock.vm.start()
  vi.advanceTimersByTime(5000)
  expect(seconds().at(-1)).toBe(80)
})

// Six seconds give 5 because the count begins one second late. That delay does not come back after
// a pause: two more seconds give 7.
it('with the mode "+", counts up from one second after it appeared, stops during a pause, and never finishes', () => {
  const { clock, seconds, finished } = open({ mode: '+' })
  vi.advanceTimersByTime(6000)
  expect(seconds().at(-1)).toBe(5)

  clock.vm.pause()
  vi.advanceTimersByTime(30_000)
  clock.vm.start()
  vi.advanceTimersByTime(2000)
  expect(seconds().at(-1)).toBe(7)
  expect(finished()).toBe(0)
})
