import { watch } from 'vue'
import { isWritten } from '@/api/question'
import type { SheetQuestion } from '@/features/question/sheet'
import { setAnswer } from '@/features/question/sheet'
import type { Questions } from '@/features/question/useQuestions'
import { $cache } from '@/utils/cache/userCache'

const KEY = 'Exam.UNSENT_DRAFTS'

/** Stores written answers on the phone, by subject, until the user submits them. Returns the function that restores them. */
export function useDrafts(questions: Questions, subjectId?: number) {
  const owner = { isUser: true, suffix: subjectId }
  const drafts = $cache.getStorageSync<Record<number, string[]>>(KEY, owner) || {}

  function keep({ id, type, answer, isLocked }: SheetQuestion) {
    if (isLocked || !isWritten(type) || !answer.some(text => text.trim())) delete drafts[id]
    else drafts[id] = answer
    $cache.setStorageSync(KEY, drafts, owner)
  }

  watch(() => [questions.current?.answer, questions.current?.isLocked], () => questions.current?.view && keep(questions.current))

  /** Called when the body of a question has been loaded. */
  return (question: SheetQuestion) => drafts[question.id] && setAnswer(question, drafts[question.id])
}
