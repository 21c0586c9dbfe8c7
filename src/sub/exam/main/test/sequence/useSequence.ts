import { watch } from 'vue'
import { Exam } from '@/api'
import { reportProgress, sendProgress } from '@/features/paper/unsentProgress'
import type { SheetQuestion } from '@/features/question/sheet'
import { sheetQuestion } from '@/features/question/sheet'
import { useOpening } from '@/features/question/useOpening'
import { useQuestions } from '@/features/question/useQuestions'
import { onUnload, usePage } from '@/shell/page'
import { changeQuery } from '@/shell/stack'
import { briefly } from '@/utils/comm/core/briefly'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'
import { fillFromBody, setState } from './answerStates'
import type { SequenceSet } from './sequenceSet'
import { openingPlace } from './sequenceSet'
import { useDrafts } from './useDrafts'

interface SequenceOptions {
  afterLast: () => void
  /** Called when the service has locked the account. The promise ends when the user has unlocked it. */
  unlock: () => Promise<void>
}

/** The questions of a set. All ids are loaded at once, bodies only near the current question. Closing the page saves the place. */
export function useSequence(set: SequenceSet, { afterLast, unlock }: SequenceOptions) {
  const page = usePage()
  const { testType, filters } = set
  const questions = useQuestions({ fetchBodies, afterLast, beforeFirst: () => layer.info('已经是第一题了') })
  const restoreDraft = useDrafts(questions, set.tclassId)

  async function fetchBodies(wanted: SheetQuestion[]): Promise<void> {
    const asked = { ...filters.bodies, questionIds: wanted.map(({ id }) => id), limit: 1 as const }
    const { resultCode, resultMsg, model } = await $req.post(Exam.SEQUENCE_TEST_BY_QUESTION_IDS, asked)
    if (resultCode === 'lock') return unlock().then(() => fetchBodies(wanted))
    if (resultCode === 'PERMISSION_ERROR' && !questions.current?.view) { // the bank has just expired
      Object.assign(opening, { state: 'notpow', message: resultMsg })
    }

    for (const question of wanted) {
      const body = model?.[question.id]
      if (!body) continue

      fillFromBody(question, body, set.isWrongSet)
      restoreDraft(question)
    }
  }

  /** Loads the answer states for the card. A question whose body is loaded already has its newer state. */
  async function fetchStates(list: SheetQuestion[]) {
    const states = await $req.getData(Exam.SEQUENCE_USER_TEST_CARD, { ...filters.states, type: testType }) ?? {}
    list.filter(({ id, view }) => !view && id in states).forEach(question => setState(question, states[question.id]))
  }

  async function ask() {
    await briefly(sendProgress())
    const reply = await $req.post(Exam.SEQUENCE_TEST_CARD, { ...filters.list, testType })
    return { ...reply, model: reply.model?.datas }
  }

  const opening = useOpening(ask, async (entries) => {
    if (!entries.length) return false

    const ids = entries.map(({ questionId }) => Number(questionId))
    const list = ids.map((id, index) => sheetQuestion({ id, index, isOwn: set.isOwn }))
    void fetchStates(list)
    await questions.open(list, questions.index || openingPlace(ids, set.lastQuestionId))
    return true
  })

  /** False for wrong questions: they always start at the first question, and their place would count as the place in the whole bank. */
  let keepsPlace = !set.isWrongSet

  // a set opens after the question in its address, so this is the question before the current one
  watch(() => questions.index, index => keepsPlace && changeQuery(page, { lastQuestionId: questions.list[index - 1]?.id ?? 0 }))

  onUnload(() => {
    const { current } = questions
    void (keepsPlace && current?.view ? reportProgress({ ...set.filterAt(current.type), stid: current.id }) : sendProgress())
  })

  return { questions, opening, forgetPlace: () => keepsPlace = false }
}
