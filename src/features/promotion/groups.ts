/** What the pages of a group of buyers reckon. */
import type { DateTimeObject } from '@/api/endpoint'
import type { GroupOrderDetail } from '@/api/promotion'
import { time } from '@/utils/comm/core/time'

/** The head is not among the others, and a group that is still open always lacks somebody. */
export function missingMembers({ orderData, otherUserList = [] }: GroupOrderDetail) {
  const places = (orderData?.groupCount ?? 0) - otherUserList.length
  return places > 1 ? places - 1 : places
}

const minuteOf = ({ date, time: clock }: DateTimeObject = {}) =>
  date ? new Date(date.year, date.month - 1, date.day, clock?.hour ?? 0, clock?.minute ?? 0).getTime() : 0

/** In ms. Without the exact end, until the start of the deadline's minute. */
export function timeLeft({ groupLimit, endsAt }: Partial<GroupOrderDetail['orderData']> = {}, now = Date.now()) {
  return Math.max(0, (endsAt ?? minuteOf(groupLimit)) - now)
}

export function formatDuring(ms: number) {
  const { days, hours, minutes, seconds } = time.parseTimeData(ms)
  return `${days} 天 ${hours} 小时 ${minutes} 分钟 ${seconds} 秒 `
}

/** The path of a subject cut to its exam: "-10-101-1011-" gives "-10-101-". */
export const examPathOf = (classPath: string) => `-${classPath.split('-').filter(Boolean).slice(0, 2).join('-')}-`
