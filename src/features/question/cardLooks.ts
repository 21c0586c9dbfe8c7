import type { SheetQuestion } from './sheet'
import { isSelfAssessed } from './sheet'

/** What a cell of the answer card says of its question; "written" is answered, but not for the app to judge. */
export type CellLook = 'open' | 'done' | 'written' | 'right' | 'wrong'

/** How a card is read. */
export interface CardLooks {
  /** The names of the looks, in their order; "mark" is the dot of a marked question. */
  legend: Partial<Record<CellLook | 'mark', string>>
  lookOf: (question: SheetQuestion) => CellLook
}

const doneOrOpen = ({ hasAnswer }: SheetQuestion) => hasAnswer ? 'done' : 'open'

/** An answer that has only been ticked is open, as is none. */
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
