import type { ReportItem, TestReport } from '@/api/paper'
import { ItemState } from '@/api/paper'
import type { CellLook } from '@/features/question/cardLooks'
import { clockOf } from '@/features/video/clock'

/** The accuracy in whole percent, rounded down. The division is the last step, because 29 / 50 * 100 is a little less than 58. */
export const accuracyOf = ({ rightCount = 0, totalCount = 0 }: TestReport['objective'] = {}) =>
  totalCount > 0 ? Math.floor(100 * rightCount / totalCount) : 0

/** A text such as "01:02:05". After a day, the hours go on counting. */
export const timeUsed = (seconds: number) => clockOf(seconds / 3600, seconds / 60 % 60, seconds % 60)

const LOOKS: Record<number, CellLook | undefined> = { [ItemState.right]: 'right', [ItemState.open]: 'open', [ItemState.written]: 'written' }

export const lookOf = ({ state }: ReportItem): CellLook => LOOKS[state] ?? 'wrong'
