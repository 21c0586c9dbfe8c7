const HOUR = 3600

const joined = (...parts: number[]) => parts.map(part => String(Math.floor(part)).padStart(2, '0')).join(':')

/** Minutes, however many, and seconds. */
export const minutesClock = (seconds: number) => joined(seconds / 60, seconds % 60)

/** A place in a video and its length; both have hours when the length has. */
export function positionText(position: number, duration: number) {
  const clock = (seconds: number) => duration < HOUR ? minutesClock(seconds) : joined(seconds / HOUR, seconds / 60 % 60, seconds % 60)
  return `${clock(position)} / ${duration ? clock(duration) : ''}`
}
