import type { AskProduct } from '@/api/orders'

const UNITS: Record<AskProduct['deadlineUnit'], { text: string, days: number }> = {
  MINUTE: { text: '分', days: 1 / 1440 },
  HOUR: { text: '时', days: 1 / 24 },
  DAY: { text: '天', days: 1 },
  MONTH: { text: '月', days: 30 },
  YEAR: { text: '年', days: 365 },
}

/** The validity of a card and its number of searches, such as "30天100次". */
export function cardLabel({ deadlineUnit, deadlineCount, askCount }: AskProduct) {
  const unit = UNITS[deadlineUnit]?.text
  return `${unit ? deadlineCount + unit : ''}${askCount}次`
}

export const cardDays = ({ deadlineUnit, deadlineCount }: AskProduct) => deadlineCount * (UNITS[deadlineUnit]?.days ?? 1)
