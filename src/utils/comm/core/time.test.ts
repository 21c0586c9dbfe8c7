/*
 * Checks how dates and durations are written, through the `time` object that pages get from
 * `services.$u`. The tables cover timestamps, server texts, split times and plain seconds, with
 * the results for missing or unreadable input.
 */
import { expect, it } from 'vitest'
import { services } from '@/utils/examApp'

const { time } = services.$u

/**
 * Months count from 0, so 4 is May. The date is built in local time, which keeps the expected
 * texts the same in every time zone.
 */
const morning = new Date(2024, 4, 6, 7, 8, 9).getTime()

// Only the first "D" of "D/D" is filled. 0 counts as missing, not as 1970.
it.each([
  [morning, 'Y-M-D h:m:s', '2024-05-06 07:08:09'],
  [String(morning), 'Y年M月D日', '2024年05月06日'],
  ['2024-05-06', 'Y-M-D h:m:s', '2024-05-06 00:00:00'],
  ['2024-05-06T23:08:09.123Z', 'Y-M-D h:m', '2024-05-06 23:08'], // the time zone is ignored
  ['2024-05-06 07:08:09', 'D/D', '06/D'],
  ['', 'Y', ''],
  [0, 'Y', ''],
  ['明天', 'Y-M-D', ''],
])('writes %s as %s: "%s"', (value, format, text) => {
  expect(time.formatTime(value, format)).toBe(text)
})

// The clock drops whole days: 90000 seconds are 25 hours, and 25 % 24 leaves "01:00:00". The
// version in words keeps all 25 hours and leaves out minutes that are 0.
it.each([
  [0, '00:00:00', '0秒'],
  [5, '00:05', '5秒'],
  [65.9, '01:05', '1分05秒'],
  [3600, '01:00:00', '1时00秒'],
  [3725, '01:02:05', '1时02分05秒'],
  [86400, '00:00', '24时00秒'],
  [90000, '01:00:00', '25时00秒'],
])('%d seconds: %s, %s', (seconds, clock, words) => {
  expect(time.formatSeconds(seconds)).toBe(clock)
  expect(time.formatSecondsHms(seconds)).toBe(words)
})

// The blank after the date stays even if no time follows.
it.each([
  [{ date: { year: 2024, month: 5, day: 6 }, time: { hour: 7, minute: 8, second: 9 } }, '2024-05-06 07:08:09', '2024/05/06 07:08'],
  [{ date: { year: 2024, month: 12, day: 31 } }, '2024-12-31 ', '2024/12/31 '],
  [{ time: { hour: 7, minute: 0, second: 0 } }, '07:00:00', '07:00'],
  [{}, '', ''],
  [null, '', ''],
])('the split time %j: "%s"', (parts, whole, short) => {
  expect(time.mergeTime(parts)).toBe(whole)
  expect(time.mergeTime(parts, true, '/')).toBe(short)
})

// A unit that the format lacks moves into the next smaller one. For "mm:ss", 1 day and 2 hours
// make 26 hours, and 26 * 60 + 3 gives 1563 minutes. Of the 567 ms, "SSS" shows only the 5.
it.each([
  ['DD天HH时mm分ss秒', '01天02时03分04秒'],
  ['HH:mm:ss.SSS', '26:03:04.5'],
  ['mm:ss', '1563:04'],
  ['ss', '93784'],
])('writes 26 hours, 3 minutes and 4 seconds as %s: %s', (format, text) => {
  const left = time.parseTimeData(((26 * 60 + 3) * 60 + 4) * 1000 + 567)
  expect(time.parseFormat(format, left)).toBe(text)
})

it('`splicStr` cuts numbers that are too long, `padZero` does not', () => {
  expect([time.splicStr(5, 2), time.splicStr(123, 2)]).toEqual(['05', '23'])
  expect([time.padZero(5), time.padZero(123)]).toEqual(['05', '123'])
})

// A text that is not a date is not even equal to itself.
it('two dates are equal if they mean the same moment', () => {
  expect(time.dateEqual('2024-05-06', '2024/05/06 00:00:00')).toBe(true)
  expect(time.dateEqual('2024-05-06', '2024-05-07')).toBe(false)
  expect(time.dateEqual('明天', '明天')).toBe(false)
})
