/** Lists all past papers and those of the next exam. With the latest past papers, users can estimate their score after the exam. */
import { and, desc, eq, isNotNull } from 'drizzle-orm'
import { Exam } from '@/api'
import type { EstimationPaper } from '@/api/paper'
import { EstimationStatus } from '@/api/paper'
import { classById, classesIn, examOf } from '../../content/catalogue'
import type { Paper } from '../../content/papers'
import { papersOf, PaperType, questionsIn } from '../../content/papers'
import type { Call } from '../../http/answer'
import { answer } from '../../http/answer'
import { tests } from '../paper/tables'
import { isReminded, nextExamDate } from './plan'

function statusOf(paper: Paper, { visitor, db }: Call): Pick<EstimationPaper, 'showStatus' | 'testId' | 'isUpdate'> {
  if (!paper.isForEstimation) return { showStatus: EstimationStatus.practise }

  const latest = visitor && db.select().from(tests)
    .where(and(eq(tests.uid, visitor.uid), eq(tests.paperId, paper.id), isNotNull(tests.endTime)))
    .orderBy(desc(tests.endTime))
    .get()
  if (!latest) return { showStatus: EstimationStatus.estimate }

  const sat = latest.sections.flatMap(({ questionIds }) => questionIds)
  const hasGrown = questionsIn(paper).some(({ id }) => !sat.includes(id))
  return { showStatus: EstimationStatus.estimated, testId: latest.id, isUpdate: Number(hasGrown) }
}

/** The paper of the next exam. Users with a reminder for their study plan see it as booked. */
function comingPaper({ id, subjectId, year: lastYear }: Paper, { visitor, db }: Call): EstimationPaper[] {
  const exam = examOf(subjectId)!
  const year = Number.parseInt(nextExamDate(exam))
  if (year <= lastYear!) return []

  const paperName = `${year}年${exam.name}《${classById(subjectId)!.name}》真题（考后更新）`
  const showStatus = visitor && isReminded(visitor, subjectId, db) ? EstimationStatus.booked : EstimationStatus.toBook
  return [{ id: -id, paperName, classid: subjectId, showStatus }] // the paper does not exist yet, so it has no id of its own
}

/** The past papers of a subject, or of all subjects of an exam, the latest first. The papers of the next exam follow. */
answer(Exam.GET_MINAPP_REAL_PAPER_LIST, ({ tclassId }, call) => {
  const past = [tclassId, ...classesIn(tclassId).map(({ id }) => id)]
    .flatMap(subjectId => papersOf(subjectId, { type: PaperType.past }))
    .sort((one, other) => other.year! - one.year!)
  return [
    ...past.map(paper => ({ id: paper.id, paperName: paper.name, classid: paper.subjectId, ...statusOf(paper, call) })),
    ...past.filter(({ isForEstimation }) => isForEstimation).flatMap(paper => comingPaper(paper, call)),
  ]
})
