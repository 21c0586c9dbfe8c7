import type { TreeChapter } from '@/api/material'
import { hasBlanks, isWritten } from '@/api/question'
import type { QuestionView } from '@/features/question/questionView'
import { storedQuestion } from '@/features/question/questionView'

/** A question of a book. If a written answer is missing, the analysis is used as the answer. */
export function chapterQuestion(question: NonNullable<TreeChapter['question']>): QuestionView {
  const view = storedQuestion(question)
  const { type, answers, analysis } = view
  if (hasBlanks(type) && question.answerOld?.length) return { ...view, answers: question.answerOld }
  return isWritten(type) && !answers.some(Boolean) && analysis ? { ...view, answers: [analysis] } : view
}
