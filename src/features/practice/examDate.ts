import { DAY } from '@/utils/comm/core/time'

/** Number of days until a date such as "2027-06-01" or "2027-6-1", by the phone's clock: 0 on this date, 1 on the day before. */
export const daysUntil = (date: string, now: number) => Math.ceil((Date.parse(date.replaceAll('-', '/')) - now) / DAY) || 0
