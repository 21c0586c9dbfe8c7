const DAY = 24 * 60 * 60 * 1000

/** Until a date such as "2027-06-01" begins on the phone's clock: 0 on the day itself, 1 on the day before. */
export const daysUntil = (date: string, now: number) => Math.ceil((Date.parse(`${date}T00:00`) - now) / DAY) || 0
