/** After an exam: which papers can be estimated, and the scores that users give their own texts. */
import { and, desc, eq, isNotNull } from 'drizzle-orm'
import { Exam } from '@/api'
import type { EstimationPaper } from '@/api/paper'
import { EstimationStatus } from '@/api/paper'
import { classesIn } from '../../content/catalogue'
import { pointsOf } from '../../content/paperSections'
import type { Paper } from '../../content/papers'
import { papersOf, PaperType, questionsIn } from '../../content/papers'
import type { Call } from '../../http/answer'
import { answer, refuse, refuseShape } from '../../http/answer'
import { handedInTestOf, itemsOf } from './attempts'
import { logAnswer } from './log'
import { isSelfAssessed, ownVerdict } from './marking'
import { tests } from './tables'

/** Scores that come again change nothing, not in the wrong-question book either. A blank without points stays unanswered. */
answer(Exam.FINISH_GUFEN, ({ testId, itemList }, call) => {
  const test = handedInTestOf(testId, call)
  const texts = itemsOf(test, call.db).filter(({ question }) => isSelfAssessed(question))

  for (const [id, score] of new Map(itemList.map(({ stid, myScore }) => [Number(stid), Number(myScore)]))) {
    const { question, answer, ...before } = texts.find(item => item.question.id === id) ?? refuseShape()
    if (!(score >= 0 && score <= pointsOf(question))) refuse('PARAM_ERROR', `本题总分为${pointsOf(question)}分，估分值无效`)

    const isNews = score !== before.score || (before.isRight === null && answer.length > 0)
    const verdict = ownVerdict(question, score)
    if (isNews) logAnswer({ question, answer, verdict, testType: test.testType, testId: test.id }, test, call.db)
  }
  return true
})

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

/** The past papers of a subject, or of all subjects of an exam; the latest first. */
answer(Exam.GET_MINAPP_REAL_PAPER_LIST, ({ tclassId }, call) => [tclassId, ...classesIn(tclassId).map(({ id }) => id)]
  .flatMap(subjectId => papersOf(subjectId, { type: PaperType.past }))
  .sort((one, other) => other.year! - one.year!)
  .map(paper => ({ id: paper.id, paperName: paper.name, classid: paper.subjectId, ...statusOf(paper, call) })))
