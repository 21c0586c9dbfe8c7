import type { SheetQuestion } from './sheet'
import { isSelfAssessed } from './sheet'

/** The state of a question, as its cell on the answer card shows it. "written": answered, but the app cannot judge the answer. */
export type CellLook = 'open' | 'done' | 'written' | 'right' | 'wrong'

/** The meaning of the cells on an answer card. */
export interface CardLooks {
  /** The names of the looks, in the order of the legend. "mark" is the dot on marked questions. */
  legend: Partial<Record<CellLook | 'mark', string>>
  lookOf: (question: SheetQuestion) => CellLook
}

const doneOrOpen = ({ hasAnswer }: SheetQuestion) => hasAnswer ? 'done' : 'open'

/** A choice that was ticked but not confirmed is "open", like a missing answer. */
export function verdictOf(question: SheetQuestion): CellLook {
  if (!question.hasAnswer) return 'open'
  if (isSelfAssessed(question)) return 'written'
  if (!question.answer.some(Boolean)) return 'open'
  if (question.result === undefined) return question.isLocked || question.isSaved ? 'written' : 'open'
  return question.result ? 'right' : 'wrong'
}

export const EXAM_LOOKS: CardLooks = { legend: { done: '已做', open: '未做', mark: '标记' }, lookOf: doneOrOpen }
export const JUDGED_LOOKS: CardLooks = { legend: { right: '正确', wrong: '错误', open: '未做', mark: '标记' }, lookOf: verdictOf }
export const RECITE_LOOKS: CardLooks = { legend: { mark: '标记' }, lookOf: doneOrOpen }
