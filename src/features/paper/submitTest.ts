import { Exam } from '@/api'
import type { TestSubmission } from '@/api/attempt'
import type { Endpoint, Envelope } from '@/api/endpoint'
import { takesSeveral } from '@/api/question'
import { isUnanswered } from '@/composables/useRecord'
import type { SheetQuestion } from '@/features/question/sheet'
import { answerListOf, questionsOf } from '@/features/question/sheet'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'

/** What the user has changed on this phone, by question id: answers with their results, and marks. */
export type Work = Record<number, Partial<Pick<SheetQuestion, 'answer' | 'hasAnswer' | 'result' | 'isMark'>>>

/** The answers of an attempt as this phone knows them, and which of them the user has changed here. */
export interface TestProgress extends TestSubmission {
  work: Work
}

/** Puts the changes of this phone into the questions, and returns them. */
export function withWork(questions: SheetQuestion[], work: Work) {
  for (const question of questions) Object.assign(question, work[question.id])
  return questions
}

/** The service may return the answer "AC" as "A", "C". Without the question's body, these letters count as one option group. */
function joinLetters(question: SheetQuestion) {
  const { type, answer } = question
  if (takesSeveral(type) && answer.every(letters => letters.length === 1)) question.answer = [answer.join('')]
  return question
}

/** Saves or hands in an attempt. Another phone may have continued it, so all answers that were not changed here come from the service. */
export async function submitTest(endpoint: Endpoint<TestSubmission>, { work, ...submission }: TestProgress): Promise<Envelope> {
  const userId = $cache.getUserId()
  const newest = await $req.post(Exam.SIMPLE_CONTENT, { testId: submission.testId, isTest: 0 })
  if (isUnanswered(newest)) return newest
  if ($cache.getUserId() !== userId) return { resultCode: 'NOT_LOGIN', resultMsg: '' } // sent by another user, the answers would be refused and lost

  const answerList = newest.model ? answerListOf(withWork(questionsOf(newest.model).map(joinLetters), work)) : submission.answerList
  return $req.post(endpoint, { ...submission, answerList })
}
