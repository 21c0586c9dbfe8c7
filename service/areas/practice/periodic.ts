/** The ways into this week's test and today's practice. */
import { and, desc, eq, isNotNull } from 'drizzle-orm'
import { Exam } from '@/api'
import { PaperSource, TestType } from '@/api/attempt'
import type { Call } from '../../http/answer'
import { answer } from '../../http/answer'
import { periodicPaper } from '../paper/periodic'
import { tests } from '../paper/tables'

/** The attempt that the asker has handed in last for a daily or weekly paper. */
export const finishedTestId = (paperId: number, { visitor, db }: Call) => visitor && db.select({ id: tests.id }).from(tests)
  .where(and(eq(tests.uid, visitor.uid), eq(tests.paperId, paperId), eq(tests.source, PaperSource.periodic), isNotNull(tests.endTime)))
  .orderBy(desc(tests.endTime))
  .get()?.id

answer(Exam.GET_MOKAO, ({ tclassId }, call) => {
  const paper = periodicPaper(Number(tclassId), TestType.weekly)
  return paper ? [{ id: paper.id, classid: paper.subjectId, testId: finishedTestId(paper.id, call) }] : []
})

answer(Exam.GET_SIGN_USER, ({ tclassId }, call) => {
  const paper = periodicPaper(Number(tclassId), TestType.daily)
  return paper ? { dayPaperId: paper.id, dayTestId: finishedTestId(paper.id, call) } : {}
})
