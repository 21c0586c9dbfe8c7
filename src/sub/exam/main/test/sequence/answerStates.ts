import type { SequenceBody } from '@/api/sequence'
import { AnswerState } from '@/api/sequence'
import type { CardLooks } from '@/features/question/cardLooks'
import { sequenceQuestion } from '@/features/question/questionView'
import type { SheetQuestion } from '@/features/question/sheet'

/** Locks a question that has an answer. A written answer has no result until the user has judged it. */
export function setState(question: SheetQuestion, state?: AnswerState) {
  question.hasAnswer = question.isLocked = state !== undefined
  question.result = state === undefined || state === AnswerState.written ? undefined : state === AnswerState.right
}

/** Fills in the question's texts and the user's earlier answer. `isAnew` leaves out the earlier answer. */
export function fillFromBody(question: SheetQuestion, body: SequenceBody, isAnew: boolean) {
  const view = sequenceQuestion(body)
  Object.assign(question, { view, type: view.type, answer: isAnew ? [] : view.myAnswers, collectId: body.collectId ?? 0 })
  setState(question, isAnew ? undefined : body.isError ?? undefined)
}

export const SEQUENCE_LOOKS: CardLooks = {
  legend: { right: '正确', wrong: '错误', open: '未做', written: '主观题', mark: '标记' },
  lookOf({ isLocked, result }) {
    if (!isLocked) return 'open'
    if (result === undefined) return 'written'
    return result ? 'right' : 'wrong'
  },
}
