/*
 * Checks the clock texts, whose format depends on the length of the video and not on the position.
 */
import { expect, it } from 'vitest'
import { minutesClock, positionText } from './clock'

// From 3600 seconds on, both times get hours; a length of 0 is left blank.
it.each([
  [0, 0, '00:00 / '],
  [65.9, 3599, '01:05 / 59:59'],
  [5, 3600, '00:00:05 / 01:00:00'],
  [3725, 4000, '01:02:05 / 01:06:40'],
])('writes %d of %d seconds as "%s"', (position, duration, text) => {
  expect(positionText(position, duration)).toBe(text)
})

it('writes more than 60 minutes without hours', () => {
  expect(minutesClock(4500)).toBe('75:00')
})
