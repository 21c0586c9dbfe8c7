/** Calculations for the pages about groups of buyers. */
import type { DateTimeObject } from '@/api/endpoint'
import type { GroupOrderDetail } from '@/api/promotion'
import { time } from '@/utils/comm/core/time'

/** How many members the group still needs. `otherUserList` does not contain the head of the group. An open group needs at least one. */
export function missingMembers({ orderData, otherUserList = [] }: GroupOrderDetail) {
  const places = (orderData?.groupCount ?? 0) - otherUserList.length
  return places > 1 ? places - 1 : places
}

const minuteOf = ({ date, time: clock }: DateTimeObject = {}) =>
  date ? new Date(date.year, date.month - 1, date.day, clock?.hour ?? 0, clock?.minute ?? 0).getTime() : 0

/** Time in ms until the group ends. Without the exact end (`endsAt`), until the start of the minute in `groupLimit`. */
export function timeLeft({ groupLimit, endsAt }: Partial<GroupOrderDetail['orderData']> = {}, now = Date.now()) {
  return Math.max(0, (endsAt ?? minuteOf(groupLimit)) - now)
}

export function formatDuring(ms: number) {
  const { days, hours, minutes, seconds } = time.parseTimeData(ms)
  return `${days} 天 ${hours} 小时 ${minutes} 分钟 ${seconds} 秒 `
}

/** Shortens the path of a subject to the path of its exam: "-10-101-1011-" gives "-10-101-". */
export const examPathOf = (classPath: string) => `-${classPath.split('-').filter(Boolean).slice(0, 2).join('-')}-`
