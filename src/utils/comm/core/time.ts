import type { DateTimeObject } from '@/api/endpoint'

/** A duration, split into units. */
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

/** Adds zeros in front until the text has `length` characters. A longer text stays as it is. */
export const padZero = (value: number | string, length = 2) => String(value).padStart(length, '0')

/** Returns exactly `length` characters: a longer text loses its first ones. */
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

/** Reads texts from the server as local times, even if they look like ISO times with a time zone. */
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

  /** Takes milliseconds or a date as text. Returns an empty text if the value is missing or not a date. */
  formatTime(value: number | string | null | undefined, format: string) {
    const date = value ? readDate(value) : null
    return date?.getTime() ? formatTimeComm(date, format) : ''
  },

  /** For example "01:05", or "01:01:01" from one hour on. */
  formatSeconds(seconds: number | string | null | undefined) {
    if (!Number(seconds)) return '00:00:00'

    const whole = Math.floor(Number(seconds))
    const hours = Math.floor(whole / 3600) % 24
    const rest = [Math.floor(whole / 60) % 60, whole % 60]
    return (hours ? [hours, ...rest] : rest).map(part => padZero(part)).join(':')
  },

  /** Writes the date and time from the server like "2024-05-06 07:08:09". */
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
   * Fills a format such as "HH:mm:ss.SSS". If the format has no days, they are added to the hours, and so on for each unit.
   * "SSS" becomes tenths of a second.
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
