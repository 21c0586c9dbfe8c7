import { computed, proxyRefs, shallowRef, watch } from 'vue'
import { Exam } from '@/api'
import type { PaperSheet, TestSubmission } from '@/api/attempt'
import { HANDED_IN } from '@/api/attempt'
import { bankKind } from '@/features/question/questionTools'
import { byGroup } from '@/features/question/questionView'
import type { SheetQuestion } from '@/features/question/sheet'
import { answerListOf, questionsOf, resumePlace } from '@/features/question/sheet'
import { useOpening } from '@/features/question/useOpening'
import { paperBodies, useQuestions } from '@/features/question/useQuestions'
import { usePage } from '@/shell/page'
import { changeQuery } from '@/shell/stack'
import { LOAD_FAILED } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'
import type { Sitting } from './sitting'
import { attemptQuery } from './sitting'
import type { Work } from './submitTest'
import { withWork } from './submitTest'
import { sayHandedIn } from './useHandIn'
import { unsavedTest } from './unsavedTest'
import { isUnsent, reportProgress, sendProgress } from './unsentProgress'

interface AttemptOptions {
  afterLast: () => void
  /** Seconds that the clock has run during this visit. */
  clockTime: () => number
  toReport: (testId: number) => void
}

/** The attempt that the page works on: its sheet and questions, with the answers that the service or the phone has kept. */
export function useAttempt(sitting: Sitting, { afterLast, clockTime, toReport }: AttemptOptions) {
  const page = usePage()
  const sheet = shallowRef<PaperSheet>()
  const testId = computed(() => sheet.value?.recid ?? 0)
  const questions = useQuestions({ fetchBodies: paperBodies(() => testId.value), afterLast })
  const name = [sitting.source, sitting.paperId, sitting.mode, sitting.testId].join()
  /** Seconds that the clock had run when the app was closed during the test. */
  let earlierTime = 0
  /** The questions as they came from the service. */
  let original: SheetQuestion[] = []
  /** Changes that were sent during the visit. The service no longer has the original answers to these questions. */
  let sent: Work = {}
  let isSending = false
  let hasEnded = false

  /** Whether the answer differs from the service's. The letters "A", "C" and the text "AC" are the same answer. */
  function hasNewAnswer({ id, index, answer, view }: SheetQuestion) {
    const textOf = (answer: string[]) => answer.join('\n').trimEnd()
    return id in sent || textOf(answer) !== textOf(byGroup(original[index].answer, view?.groups ?? []))
  }
  const hasNewAnswers = () => questions.list.some(hasNewAnswer)

  const work = computed((): Work => Object.fromEntries(questions.list.flatMap((question) => {
    const { id, index, answer, hasAnswer, result, isMark } = question
    const changes = { ...hasNewAnswer(question) && { answer, hasAnswer, result }, ...(id in sent || isMark !== original[index].isMark) && { isMark } }
    return Object.keys(changes).length ? [[id, changes]] : []
  })))

  const submission = (): TestSubmission => ({
    testId: testId.value,
    answerList: answerListOf(questions.list),
    realTime: earlierTime + clockTime(),
    ...bankKind(sitting.isOwn),
  })

  async function ask() {
    const unsaved = unsavedTest.read()
    const interrupted = unsaved?.sitting === name ? unsaved.submission.testId : 0
    const testId = sitting.testId || interrupted
    if (!interrupted) void unsavedTest.save()
    if (isUnsent(testId) && !await sendProgress()) return { resultCode: 'fails', resultMsg: LOAD_FAILED } // the sheet would lack the unsent answers
    const reply = await $req.post(Exam.SIMPLE_CONTENT, attemptQuery({ ...sitting, testId }))
    if (reply.resultCode === HANDED_IN && page.isTop()) {
      unsavedTest.forget()
      await sayHandedIn(reply)
      toReport(testId)
    }
    return reply
  }

  async function open(model: PaperSheet) {
    const list = questionsOf(model, { isOwn: sitting.isOwn })
    original = questionsOf(model)
    const unsaved = unsavedTest.read()
    if (unsaved?.submission.testId === model.recid) {
      withWork(list, unsaved.work)
      earlierTime = unsaved.submission.realTime
    } else {
      void unsavedTest.save()
    }

    sheet.value = model
    await questions.open(list, resumePlace(list) || Number(page.query.place) || 0)
    return list.length > 0
  }
  watch(() => questions.index, place => changeQuery(page, { place })) // without any answer, a reload returns to this question

  const opening = useOpening(ask, open)

  function forget() {
    if (unsavedTest.read()?.submission.testId === testId.value) unsavedTest.forget()
  }

  /** Keeps the changes on the phone, or sends them if it has no room. */
  function keep() {
    if (hasEnded) return

    const hasRoom = unsavedTest.keep({ sitting: name, work: work.value, submission: submission() })
    if (!hasRoom && !isSending && Object.keys(work.value).length) void send()
  }
  watch(work, keep)

  /** Sends the changes, and then removes the record on the phone, which has older answers. */
  async function send() {
    isSending = true
    sent = work.value
    changeQuery(page, { testId: testId.value }) // a reload continues this attempt, although the phone has no record of it
    const hasArrived = await reportProgress({ ...submission(), work: sent }, unsavedTest.owner())
    isSending = false
    if (hasArrived) forget()
    if (sent !== work.value) keep()
  }

  /** Called when the service has the answers, or when the user gives them up. */
  function end() {
    hasEnded = true
    forget()
    changeQuery(page, { testId: testId.value }) // otherwise, a reload before the next page opens would begin a new attempt
  }

  return proxyRefs({ sheet, testId, questions, opening, hasNewAnswers, work, submission, end })
}

export type Attempt = ReturnType<typeof useAttempt>
