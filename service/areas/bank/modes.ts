import { Exam } from '@/api'
import { papersOf, PaperType } from '../../content/papers'
import { questionsOf } from '../../content/pool'
import { practiceModes } from '../../content/practiceModes'
import { answer } from '../../http/answer'

const PAPER_MODES: Record<string, PaperType> = { lnzt: PaperType.past, mnsj: PaperType.mock, ytsj: PaperType.predicted }

/** A subject has the ways to practise for which it has questions and papers. */
function modesOf(subjectId: number | string, region?: string) {
  if (questionsOf(subjectId, { region }).length === 0) return []

  return practiceModes.filter(({ code }) => !PAPER_MODES[code] || papersOf(subjectId, { region, type: PAPER_MODES[code] }).length > 0)
}

answer(Exam.GET_MODELS, ({ tclassId }) => modesOf(tclassId).map(({ code }) => code))

answer(Exam.GET_NEW_MODELS, ({ tclassId, provinceCode }) =>
  modesOf(tclassId, provinceCode).map(({ code, free, limit }) => ({ code, free, limit })))
