const HOUR = 3600

/** Writes hours, minutes or seconds with two digits each. */
export const clockOf = (...parts: number[]) => parts.map(part => String(Math.floor(part)).padStart(2, '0')).join(':')

/** Writes minutes and seconds. There can be more than 60 minutes. */
export const minutesClock = (seconds: number) => clockOf(seconds / 60, seconds % 60)

/** The position in a video, and its length. Both have hours if the length has hours. */
export function positionText(position: number, duration: number) {
  const clock = (seconds: number) => duration < HOUR ? minutesClock(seconds) : clockOf(seconds / HOUR, seconds / 60 % 60, seconds % 60)
  return `${clock(position)} / ${duration ? clock(duration) : ''}`
}
