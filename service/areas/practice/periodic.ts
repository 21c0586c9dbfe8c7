/** Finds the paper of the weekly test and of the daily practice. */
import { and, desc, eq, isNotNull } from 'drizzle-orm'
import { Exam } from '@/api'
import { PaperSource, TestType } from '@/api/attempt'
import type { SignDay } from '@/api/practice'
import type { Call } from '../../http/answer'
import { answer, refuseShape } from '../../http/answer'
import { daysAgo } from '../../time'
import { DAYS_ON_OFFER, periodicPaper } from '../paper/periodic'
import { tests } from '../paper/tables'

/** The id of the user's latest handed-in attempt at a daily or weekly paper. */
const finishedTestId = (paperId: number, { visitor, db }: Call) => visitor && db.select({ id: tests.id }).from(tests)
  .where(and(eq(tests.uid, visitor.uid), eq(tests.paperId, paperId), eq(tests.source, PaperSource.periodic), isNotNull(tests.endTime)))
  .orderBy(desc(tests.endTime))
  .get()?.id

answer(Exam.GET_MOKAO, ({ tclassId }, call) => {
  // Without a paper the client gets an empty list instead of an error.
  const paper = periodicPaper(Number(tclassId), TestType.weekly)
  return paper ? [{ id: paper.id, classid: paper.subjectId, testId: finishedTestId(paper.id, call) }] : []
})

answer(Exam.GET_SIGN_USER, ({ tclassId }, call) => {
  const paper = periodicPaper(Number(tclassId), TestType.daily)
  return paper ? { dayPaperId: paper.id, dayTestId: finishedTestId(paper.id, call) } : {}
})

answer(Exam.SIGN_MONTH, ({ year, month, classId }, call) => {
  // The range is negated so that an undefined or NaN month is refused as well, since every
  // comparison with it is false.
  if (!Number.isInteger(year) || !(month >= 1 && month <= 12)) refuseShape()

  function signDay(day: number): SignDay[] {
    // Date counts months from 0, the request from 1.
    const paper = periodicPaper(Number(classId), TestType.daily, new Date(year, month - 1, day))
    if (!paper) return []

    const isDay = paper.day.getTime() > daysAgo(DAYS_ON_OFFER)
    const testId = finishedTestId(paper.id, call)
    // A paper that is no longer on offer stays in the calendar only if the user has handed it in.
    // Other days yield an empty list, which flatMap drops.
    return isDay || testId ? [{ day, paperId: paper.id, paperName: paper.name, isDay, testId }] : []
  }

  // Day 0 of the following month is the last day of the requested one: for year 2024 and month 2,
  // new Date(2024, 2, 0) is 29 February, so days 1 to 29 are looked up.
  return { signDayList: Array.from({ length: new Date(year, month, 0).getDate() }, (_, at) => at + 1).flatMap(signDay) }
})
