import type { DateTimeObject } from '@/api/endpoint'

export const MINUTE = 60 * 1000
export const HOUR = 60 * MINUTE
export const DAY = 24 * HOUR

/** The end time of rights that never expire. */
export const NEVER = Date.UTC(9999, 0)

export const endOfDay = (moment: number) => new Date(moment).setHours(23, 59, 59, 999)

export const daysAgo = (days: number) => Date.now() - days * DAY

/** For example "2026-05-01 09:03:07". */
export const timeText = (moment: number) => new Date(moment).toLocaleString('sv')

/** Splits a time in ms, as the tables store it, into the parts that the app expects. */
export function dateTime(moment: number): DateTimeObject {
  const at = new Date(moment)
  return {
    date: { year: at.getFullYear(), month: at.getMonth() + 1, day: at.getDate() },
    time: { hour: at.getHours(), minute: at.getMinutes(), second: at.getSeconds() },
  }
}
