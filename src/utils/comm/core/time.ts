import type { DateTimeObject } from '@/api/endpoint'

/** A duration in its parts. */
export interface TimeData {
  days: number
  hours: number
  minutes: number
  seconds: number
  milliseconds: number
}

const SECOND = 1000
const MINUTE = 60 * SECOND
const HOUR = 60 * MINUTE
export const DAY = 24 * HOUR

/** With zeros in front up to `length` characters; a longer text stays whole. */
export const padZero = (value: number | string, length = 2) => String(value).padStart(length, '0')

/** Exactly `length` characters: a longer text loses its first ones. */
export const splicStr = (value: number | string, length: number) => padZero(value, length).slice(-length)

/** Fills the first Y, M, D, h, m and s of a format such as "Y-M-D h:m:s". */
function formatTimeComm(date: Date, format: string) {
  return format
    .replace('Y', String(date.getFullYear()))
    .replace('M', padZero(date.getMonth() + 1))
    .replace('D', padZero(date.getDate()))
    .replace('h', padZero(date.getHours()))
    .replace('m', padZero(date.getMinutes()))
    .replace('s', padZero(date.getSeconds()))
}

/** Server texts are local times, also those that look like ISO times with a zone. */
function readDate(value: number | string) {
  const text = String(value)
  const local = text.includes('T') ? text.slice(0, 19).replace('T', ' ') : text
  const milliseconds = Number(local)
  return new Date(Number.isNaN(milliseconds) ? local.replaceAll('-', '/') : milliseconds)
}

export const sleep = (ms = 30) => new Promise<void>(resolve => setTimeout(resolve, ms))

/** Dates and durations as the app writes them. */
export const time = {
  padZero,
  formatTimeComm,

  getCurrentTime: (format: string) => formatTimeComm(new Date(), format),

  /** Takes milliseconds or a date text; the empty text for what is missing or no date. */
  formatTime(value: number | string | null | undefined, format: string) {
    const date = value ? readDate(value) : null
    return date?.getTime() ? formatTimeComm(date, format) : ''
  },

  /** "01:05", from one hour on "01:01:01". */
  formatSeconds(seconds: number | string | null | undefined) {
    if (!Number(seconds)) return '00:00:00'

    const whole = Math.floor(Number(seconds))
    const hours = Math.floor(whole / 3600) % 24
    const rest = [Math.floor(whole / 60) % 60, whole % 60]
    return (hours ? [hours, ...rest] : rest).map(part => padZero(part)).join(':')
  },

  /** The server's split date and time as "2024-05-06 07:08:09". */
  mergeTime(parts: DateTimeObject | null | undefined, noSeconds = false, separator = '-') {
    const two = (part: number) => splicStr(part, 2)
    let text = ''
    if (parts?.date) {
      const { year, month, day } = parts.date
      text += `${[year, two(month), two(day)].join(separator)} `
    }
    if (parts?.time) {
      const { hour, minute, second } = parts.time
      text += (noSeconds ? [hour, minute] : [hour, minute, second]).map(two).join(':')
    }
    return text
  },

  parseTimeData: (ms: number): TimeData => ({
    days: Math.floor(ms / DAY),
    hours: Math.floor(ms % DAY / HOUR),
    minutes: Math.floor(ms % HOUR / MINUTE),
    seconds: Math.floor(ms % MINUTE / SECOND),
    milliseconds: Math.floor(ms % SECOND),
  }),

  /**
   * Fills a format such as "HH:mm:ss.SSS". A unit that it lacks counts into the next smaller one, so a day
   * shows as 24 hours; "SSS" becomes tenths of a second.
   */
  parseFormat(format: string, { days, hours, minutes, seconds, milliseconds }: TimeData) {
    let text = format
    const fill = (field: string, value: number) => {
      const isAsked = text.includes(field)
      text = text.replace(field, padZero(value))
      return isAsked ? 0 : value
    }
    const moreHours = fill('DD', days) * 24
    const moreMinutes = fill('HH', hours + moreHours) * 60
    const moreSeconds = fill('mm', minutes + moreMinutes) * 60
    const moreMilliseconds = fill('ss', seconds + moreSeconds) * SECOND
    return text.replace('SSS', padZero(milliseconds + moreMilliseconds, 3)[0])
  },
}
