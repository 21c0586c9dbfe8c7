import { DAY, time } from '@/utils/comm/core/time'

/** The dates from today to `days` days later. */
export const validityText = (days: number) =>
  [Date.now(), Date.now() + days * DAY].map(date => time.formatTime(date, 'Y年M月D日')).join(' ~ ')

/** The numbers of days for which banks are sold, in rising order. Empty if the text is missing or broken. */
export function readDayChoices(json = ''): number[] {
  try {
    return (JSON.parse(json) as unknown[]).map(Number).filter(days => days > 0).toSorted((one, other) => one - other)
  } catch {
    return []
  }
}
