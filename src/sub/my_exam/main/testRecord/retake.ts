import { modeOf, TestMode, TestType } from '@/api/attempt'
import type { TestRecord } from '@/api/records'
import type { TestOpening } from '@/features/paper/openTest'

/** Which records the page lists. */
export interface RecordScope {
  isOwn: boolean
  /** Those of every class: a test is then taken again in its own region. */
  isMyIndex: boolean
}

const PRACTICE: number[] = [TestType.intelligent, TestType.sequence, TestType.questionType, TestType.myPaper]

/** The page types of the papers that can be saved for later. */
const RESUMABLE: number[] = [TestType.mock, TestType.past, TestType.daily]

/** Practice is taken again in answer mode, all else as an exam. */
export const isPractice = ({ testType }: TestRecord) => PRACTICE.includes(testType)

/** How the paper of a record opens again. Who goes from reciting to an exam may have one that is unfinished. */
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

/** How an attempt that was saved goes on: as it was sat. */
export function resumptionOf(record: TestRecord, scope: RecordScope): TestOpening {
  const { query, ...opening } = retakeOf(record, scope, modeOf(record.mode))
  return { ...opening, query: { ...query, testId: record.id } }
}
