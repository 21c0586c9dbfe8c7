import type { DateTimeObject } from '@/api/endpoint'

export const MINUTE = 60 * 1000
export const HOUR = 60 * MINUTE
export const DAY = 24 * HOUR

/** The end of what has none. */
export const NEVER = Date.UTC(9999, 0)

export const daysAgo = (days: number) => Date.now() - days * DAY

/** Such as "2026-05-01 09:03:07". */
export const timeText = (moment: number) => new Date(moment).toLocaleString('sv')

/** Tables keep moments as milliseconds; the app reads most of them in parts. */
export function dateTime(moment: number): DateTimeObject {
  const at = new Date(moment)
  return {
    date: { year: at.getFullYear(), month: at.getMonth() + 1, day: at.getDate() },
    time: { hour: at.getHours(), minute: at.getMinutes(), second: at.getSeconds() },
  }
}
