const HOUR = 3600

/** Hours, minutes or seconds, two digits each. */
export const clockOf = (...parts: number[]) => parts.map(part => String(Math.floor(part)).padStart(2, '0')).join(':')

/** Minutes, however many, and seconds. */
export const minutesClock = (seconds: number) => clockOf(seconds / 60, seconds % 60)

/** A place in a video and its length; both have hours when the length has. */
export function positionText(position: number, duration: number) {
  const clock = (seconds: number) => duration < HOUR ? minutesClock(seconds) : clockOf(seconds / HOUR, seconds / 60 % 60, seconds % 60)
  return `${clock(position)} / ${duration ? clock(duration) : ''}`
}
