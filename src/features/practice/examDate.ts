import { DAY } from '@/utils/comm/core/time'

/** Until a date such as "2027-06-01" begins on the phone's clock: 0 on the day itself, 1 on the day before. */
export const daysUntil = (date: string, now: number) => Math.ceil((Date.parse(`${date}T00:00`) - now) / DAY) || 0
