import type { Ref } from 'vue'
import { watch } from 'vue'
import { TestMode } from '@/api/attempt'
import { isWritten } from '@/api/question'
import type { ExamSet } from '@/features/question/examSet'
import { ensureSolution, tellTextCounts } from '@/features/question/questionTools'
import type { SheetQuestion } from '@/features/question/sheet'
import { judge, lacksText } from '@/features/question/sheet'
import type { Questions } from '@/features/question/useQuestions'
import { layer } from '@/utils/comm/core/layer'

interface Answering {
  questions: Questions
  paperId: number
  mode: Ref<TestMode>
  settings: Ref<ExamSet>
  /** Called when the user answers the last question. */
  onLastAnswer: () => void
}

/** Handles answers as the mode of the test requires. Returns the function that confirms an answer. */
export function useAnswering({ questions, paperId, mode, settings, onLastAnswer }: Answering) {
  async function reveal(question: SheetQuestion) {
    if (await ensureSolution(question, paperId)) judge(question)
  }

  /** Whether the next question opens by itself. Outside exams, this needs a right answer, and does not happen on the last two questions. */
  const goesOn = ({ result, index }: SheetQuestion) => settings.value.isAutoNext
    && (mode.value === TestMode.exam || (result && index < questions.list.length - 2))

  async function confirm(question: SheetQuestion) {
    if (question.isLocked) return
    if (lacksText(question)) return layer.info('请输入答案')

    const { isLast } = questions
    if (isLast) onLastAnswer()
    if (mode.value === TestMode.answer) await reveal(question)
    if (isLast) return

    if (goesOn(question)) questions.moveOnFrom(question)
    else if (mode.value === TestMode.exam && isWritten(question.type)) tellTextCounts()
  }

  /** Ticks count as an answer once the user has moved on. A text counts only after it was confirmed. */
  const isGiven = ({ hasAnswer, type, isLocked }: SheetQuestion) => hasAnswer && (!isWritten(type) || isLocked)

  /** Shows the result of an earlier answer. A question without an answer can be answered again. */
  function present(question?: SheetQuestion) {
    if (!question?.view || mode.value === TestMode.exam) return

    if (mode.value === TestMode.recite) {
      void ensureSolution(question, paperId)
    } else if (isGiven(question)) {
      void reveal(question)
    } else {
      Object.assign(question, { isLocked: false, result: undefined })
    }
  }

  watch([() => questions.current, () => !!questions.current?.view, mode], ([question]) => present(question))

  return confirm
}
