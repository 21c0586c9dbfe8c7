import { DAY, time } from '@/utils/comm/core/time'

/** From today to so many days later. */
export const validityText = (days: number) =>
  [Date.now(), Date.now() + days * DAY].map(date => time.formatTime(date, 'Y年M月D日')).join(' ~ ')

/** The days for which banks are sold, fewest first; none when the text is missing or broken. */
export function readDayChoices(json = ''): number[] {
  try {
    return (JSON.parse(json) as unknown[]).map(Number).filter(days => days > 0).toSorted((one, other) => one - other)
  } catch {
    return []
  }
}
