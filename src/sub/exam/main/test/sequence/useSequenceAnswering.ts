/*
 * Takes a confirmed answer through its checks, sends it, loads the solution and sets the result.
 * Written answers that users assess themselves go a second way: `confirm` locks them without a
 * result, and `userChoose` later sets the verdict and sends the answer again with it. Both ways
 * send through one function, which remembers whether the last send succeeded.
 */
import type { Ref } from 'vue'
import { watch } from 'vue'
import { TestMode } from '@/api/attempt'
import { isWritten } from '@/api/question'
import type { SetAnswer } from '@/api/sequence'
import { AnswerState } from '@/api/sequence'
import { reportProgress } from '@/features/paper/unsentProgress'
import { ensureSolution } from '@/features/question/questionTools'
import type { SheetQuestion } from '@/features/question/sheet'
import { blanksOf, groupListOf, isSelfAssessed, judge, lacksText } from '@/features/question/sheet'
import type { Questions } from '@/features/question/useQuestions'
import { $cache } from '@/utils/cache/userCache'
import { layer } from '@/utils/comm/core/layer'
import { setState } from './answerStates'
import type { SequenceSet } from './sequenceSet'

interface Answering {
  questions: Questions
  mode: Ref<TestMode>
  onJudged: (question: SheetQuestion) => void
}

/** Judges each answer on the phone, and sends it at once. The user can still change ticks that were not submitted. */
export function useSequenceAnswering(set: SequenceSet, { questions, mode, onJudged }: Answering) {
  // Starts as true so that the first failed send shows the message. A later success makes the next
  // failure show it again.
  let wasSent = true

  /** Sends an answer. The user is told about a lost connection only once, not after each answer. */
  async function send(question: SheetQuestion, submitError?: SetAnswer['submitError']) {
    const isSent = await reportProgress({ ...set.filterAt(question.type), stid: question.id, groupList: groupListOf(question), submitError })
    if (wasSent && !isSent) layer.info('网络不佳，答题记录将稍后自动同步')
    wasSent = isSent
  }

  async function confirm(question: SheetQuestion) {
    // A locked question already has its result, so a second confirmation must not send it again.
    if (question.isLocked || !$cache.isLoginSync(true)) return
    if (lacksText(question)) return layer.info('请输入答案')
    if (!isWritten(question.type) && !question.answer.some(Boolean)) return layer.info('请选择答案')

    // Gives each blank an entry, so that texts keep their positions. With three blanks and only
    // the first filled with "a", the answer becomes "a" and two empty texts.
    if (blanksOf(question)) question.answer = Array.from({ length: blanksOf(question) }, (_, at) => question.answer[at] ?? '')
    question.hasAnswer = true
    // Not awaited, so a slow connection does not delay the result. The answer goes out even if the
    // solution cannot be loaded.
    void send(question)
    if (!await ensureSolution(question)) return

    if (isSelfAssessed(question)) setState(question, AnswerState.written)
    else judge(question)
    onJudged(question)
  }

  /** Takes the user's own judgement of their written answer. */
  function userChoose(question: SheetQuestion, verdict: NonNullable<SetAnswer['submitError']>) {
    setState(question, verdict)
    void send(question, verdict)
  }

  // The body can arrive after the question becomes current, so both are watched. An open question
  // outside recite mode gets its solution only in `confirm`.
  watch([() => questions.current, () => !!questions.current?.view, mode], ([question, hasBody]) => {
    if (question && hasBody && (question.isLocked || mode.value === TestMode.recite)) void ensureSolution(question)
  })

  return { confirm, userChoose }
}
