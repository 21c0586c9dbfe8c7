import type { TestMode } from '@/api/attempt'
import { TestType } from '@/api/attempt'
import type { PaperRecord } from '@/api/paper'
import { PaperType } from '@/api/paper'

/** The `ptype` of the list of daily papers, and the `ptype` that is used if the address has none. */
export const DAILY_LIST = 3
export const USUAL_LIST = 1

const BY_LIST: Record<number, number | undefined> = {
  0: TestType.mock,
  [USUAL_LIST]: TestType.past,
  [DAILY_LIST]: TestType.daily,
  5: TestType.sprint,
  12: TestType.myPaper,
  22: TestType.predicted,
}

/** The test type by the type of the paper. For predicted papers, the list decides. */
const byPaper: Record<PaperType, number | undefined> = {
  [PaperType.past]: TestType.past,
  [PaperType.mock]: TestType.mock,
  [PaperType.predicted]: undefined,
}
const BY_PAPER: Record<number, number | undefined> = byPaper

/** The query for the test of a paper. The test type depends on the type of the paper, or else on the list where the user opened it. */
export function testQueryOf({ paperType, classid }: Pick<PaperRecord, 'paperType' | 'classid'>, ptype: number, mode: TestMode) {
  const testType = BY_PAPER[paperType] ?? BY_LIST[ptype] ?? TestType.past
  return { mode, testType, type: ptype === DAILY_LIST ? 5 : 1, pClassId: classid }
}
