import { modeOf, TestType } from '@/api/attempt'
import type { TestReport } from '@/api/paper'
import { Pages, paperList } from '@/config/pages'
import { PageType, useOpenTest } from '@/features/paper/openTest'
import { isRenewed, renewedLesson } from '@/features/paper/renewedLesson'
import { usePage } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'
import { route } from '@/utils/comm/core/route'

const morePages = (loId?: number): Record<number, string | undefined> => ({
  [TestType.mock]: paperList('mock'),
  [TestType.past]: paperList('past'),
  [TestType.intelligent]: Pages.INTELLIGENT_PRACTICE,
  [TestType.lesson]: paperList('points', { loId }),
})

/** The next steps after a report. If the user comes from the exam room, the next page replaces the report. */
export function useReportWays() {
  const { query } = usePage()
  const openTest = useOpenTest()
  const chosenSubject = $cache.getExamClass()?.tid

  const testId = Number(query.testId) || 0
  const tikuType = Number(query.tikuType) || 0
  const isOwn = tikuType === 1
  const isFromExamRoom = query.sourcePage === 'rjdh'
  const isAfterClass = query.testTitle === '课后练习'

  const replace = (page: string, param = {}) => route.toUrl(page, { param, gtype: 1 })

  const review = ({ tClassId, testType }: TestReport, isError: 0 | 1) =>
    route.toUrl(Pages.ANSWER_KEY, { param: { pClassId: tClassId, testId, isError, tikuType, testType } })

  function redo(report: TestReport) {
    const { paperId, testType, tClassId: tclassId, loreId: loId, totalCount: questionCount } = report
    if (isFromExamRoom) return replace(Pages.EXAM_DESK, { paperId })
    if (isRenewed(testType)) return openTest(renewedLesson({ classId: tclassId, loId, questionCount }, query.testTitle))

    const newProvinceCode = (Number(query.isMyIndex) && report.newProvinceCode) || undefined
    const again = { tikuType, pageSource: 'report', testType, newProvinceCode } as const
    if (isOwn) return openTest({ paper: paperId, query: { ...again, type: testType } })

    const mode = modeOf(report.mode)
    return openTest({
      access: { tclassId, testType, authId: paperId, mode },
      paper: paperId,
      query: { ...again, mode, type: testType === TestType.weekly ? PageType.periodic : testType, pClassId: tclassId },
    })
  }

  /** The lists show only the chosen subject, so only reports of this subject link to them. */
  const hasMore = ({ testType, tClassId }: TestReport) => !!morePages()[testType] && !isOwn && !isAfterClass && tClassId === chosenSubject

  const more = ({ testType, loreId }: TestReport) => isFromExamRoom ? replace(Pages.EXAM_ROOM) : route.toUrl(morePages(loreId)[testType])

  const backToExamRoom = () => replace(Pages.EXAM_ROOM, { stepNo: 2 })

  return { testId, isOwn, isFromExamRoom, isAfterClass, review, redo, hasMore, more, backToExamRoom }
}
