import { modeOf, TestMode, TestType } from '@/api/attempt'
import type { TestRecord } from '@/api/records'
import type { TestOpening } from '@/features/paper/openTest'

/** The records that the page lists. */
export interface RecordScope {
  isOwn: boolean
  /** The records of all classes. A test is then repeated with the questions of its own region. */
  isMyIndex: boolean
}

const PRACTICE: number[] = [TestType.intelligent, TestType.sequence, TestType.questionType, TestType.myPaper]

/** The types of papers that users can save and continue later. */
const RESUMABLE: number[] = [TestType.mock, TestType.past, TestType.daily]

/** Practice is repeated in answer mode, all other tests in exam mode. */
export const isPractice = ({ testType }: TestRecord) => PRACTICE.includes(testType)

/** How to repeat the test of a record. Users who have recited the paper may have an unfinished exam, and can continue that one. */
export function retakeOf(record: TestRecord, { isOwn, isMyIndex }: RecordScope, wished?: TestMode): TestOpening {
  const { pid, testType, tclassId, newProvinceCode } = record
  const mode = wished ?? (isPractice(record) ? TestMode.answer : TestMode.exam)
  const type = testType === TestType.weekly ? TestType.daily : testType
  const mayResume = !isOwn && record.mode === 'bt2' && mode === TestMode.exam && RESUMABLE.includes(type)
  return {
    access: isOwn ? undefined : { tclassId, testType, authId: pid, mode },
    paper: pid,
    last: mayResume ? { tclassId, provinceCode: newProvinceCode, paperId: pid } : undefined,
    query: {
      mode,
      testType,
      type,
      tikuType: Number(isOwn),
      pClassId: tclassId,
      pageSource: 'my',
      newProvinceCode: (isMyIndex && newProvinceCode) || undefined,
    },
  }
}

/** How to continue a saved attempt. The mode stays the same. */
export function resumptionOf(record: TestRecord, scope: RecordScope): TestOpening {
  const { query, ...opening } = retakeOf(record, scope, modeOf(record.mode))
  return { ...opening, query: { ...query, testId: record.id } }
}
