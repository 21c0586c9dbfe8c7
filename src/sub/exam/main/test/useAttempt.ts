/*
 * Loads the sheet of a test, lays the answers kept on the phone over its questions, and opens them
 * at the place to resume. Hiding the page keeps the work under the name of the sitting, and the
 * next load asks for that same test again. After `end`, nothing more is kept.
 */
import { computed, proxyRefs, shallowRef } from 'vue'
import { Exam } from '@/api'
import type { PaperSheet } from '@/api/attempt'
import { unsavedTest } from '@/features/paper/unsavedTest'
import { questionsOf, resumePlace } from '@/features/question/sheet'
import { useOpening } from '@/features/question/useOpening'
import { paperBodies, useQuestions } from '@/features/question/useQuestions'
import { onHide } from '@/shell/page'
import { $req } from '@/utils/comm/core/request'
import type { Sitting } from './sitting'
import { attemptQuery } from './sitting'

/** The attempt that the page works on: its sheet and questions, with the answers that the service or the phone has kept. */
export function useAttempt(sitting: Sitting, afterLast: () => void) {
  const sheet = shallowRef<PaperSheet>()
  const testId = computed(() => sheet.value?.recid ?? 0)
  // The id is passed as a function because it is 0 until the sheet has arrived.
  const questions = useQuestions({ fetchBodies: paperBodies(() => testId.value), afterLast })
  // Kept work is resumed only with the same source, paper and mode.
  const name = [sitting.source, sitting.paperId, sitting.mode].join()
  let hasEnded = false

  function ask() {
    const unsaved = unsavedTest.read()
    // An id given by the sitting wins over this one. Without either, the request carries 0.
    const interrupted = unsaved?.sitting === name ? unsaved.testId : 0
    return $req.post(Exam.SIMPLE_CONTENT, attemptQuery({ ...sitting, testId: sitting.testId || interrupted }))
  }

  async function open(model: PaperSheet) {
    const list = questionsOf(model, { isOwn: sitting.isOwn })
    const unsaved = unsavedTest.read()
    // The ids must match, because the service may reply with another attempt. A question without
    // kept work stays as it is.
    if (unsaved?.testId === model.recid) list.forEach(question => Object.assign(question, unsaved.work[question.id]))

    // Must come before the questions open, because loading their bodies reads `testId` from the
    // sheet.
    sheet.value = model
    await questions.open(list, resumePlace(list))
    return list.length > 0
  }

  const opening = useOpening(ask, open)

  onHide(() => {
    // A mark alone is worth keeping, but an untouched test must not replace the work kept earlier.
    if (hasEnded || !questions.list.some(({ answer, isMark }) => answer.length || isMark)) return

    const work = questions.list.map(({ id, answer, hasAnswer, isMark, result }) => [id, { answer, hasAnswer, isMark, result }])
    unsavedTest.keep({ sitting: name, testId: testId.value, work: Object.fromEntries(work) })
  })

  /** The service has the answers, or the user gives them up. */
  function end() {
    hasEnded = true
    // Work kept for another test stays.
    if (unsavedTest.read()?.testId === testId.value) unsavedTest.forget()
  }

  return proxyRefs({ sheet, testId, questions, opening, end })
}

export type Attempt = ReturnType<typeof useAttempt>
