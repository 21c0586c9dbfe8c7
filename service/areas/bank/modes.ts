/*
 * Tells the app which ways of practice a subject offers, by checking the list of modes against the
 * questions and papers that the subject has.
 */
import { Exam } from '@/api'
import { PAPER_KINDS } from '@/api/paper'
import { papersOf, PaperType } from '../../content/papers'
import { questionsOf } from '../../content/pool'
import { practiceModes } from '../../content/practiceModes'
import { answer } from '../../http/answer'

/** The ways to practise a subject. Ways for which the subject has no papers are left out. */
function modesOf(subjectId: number | string, region?: string) {
  if (questionsOf(subjectId, { region }).length === 0) return []

  // Only modes tied to a type of paper can be lacking. The others remain as long as the subject
  // has any question.
  const lacking = Object.values(PaperType).filter(type => papersOf(subjectId, { region, type }).length === 0)
  return practiceModes.filter(({ code }) => !lacking.some(type => PAPER_KINDS[type].mode === code))
}

answer(Exam.GET_MODELS, ({ tclassId }) => modesOf(tclassId).map(({ code }) => code))

answer(Exam.GET_NEW_MODELS, ({ tclassId, provinceCode }) =>
  modesOf(tclassId, provinceCode).map(({ code, free, limit }) => ({ code, free, limit })))
