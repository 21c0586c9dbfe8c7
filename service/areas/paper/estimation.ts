/** The scores that users give to their own written answers. */
import { Exam } from '@/api'
import { pointsOf } from '../../content/paperSections'
import { answer, refuse, refuseShape } from '../../http/answer'
import { handedInTestOf, itemsOf } from './attempts'
import { logAnswer } from './log'
import { isSelfAssessed, ownVerdict } from './marking'

/**
 * Stores the scores. Sending the same scores again changes nothing, also not in the
 * wrong-question book. An empty answer without points still counts as unanswered.
 */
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
