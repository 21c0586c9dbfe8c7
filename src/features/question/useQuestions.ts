import { computed, onScopeDispose, proxyRefs, ref, shallowReactive, shallowRef, watch } from 'vue'
import { Exam } from '@/api'
import { onNetworkChange } from '@/shell/network'
import { tell } from '@/shell/notice'
import { onShow, usePage } from '@/shell/page'
import { htmlToText } from '@/utils/comm/core/htmlToText'
import { $req } from '@/utils/comm/core/request'
import { throttle } from '@/utils/comm/core/throttle'
import { $cache } from '@/utils/cache/userCache'
import type { SheetQuestion } from './sheet'
import { fillQuestion } from './sheet'

const PAGE_SIZE = 5
const PAGES_AROUND = 3

/** Time in ms after a move. A second tap within this time is ignored. */
const MOVE_TAKES = 300

/** The range of questions whose bodies are loaded: three groups of five, if possible with `index` in the middle group. */
export function windowAround(index: number, total: number): [from: number, to: number] {
  const pages = Math.ceil(total / PAGE_SIZE)
  const first = Math.max(0, Math.min(Math.floor(index / PAGE_SIZE) - 1, pages - PAGES_AROUND))
  return [first * PAGE_SIZE, Math.min(total, (first + PAGES_AROUND) * PAGE_SIZE)]
}

/** Loads the bodies of questions, and sets the `view` of each question whose body the service returns. */
export type FetchBodies = (questions: SheetQuestion[]) => Promise<void>

/** Loads the bodies of the questions in a test. */
export const paperBodies = (testId: () => number): FetchBodies => async (questions) => {
  const bodies = await $req.getData(Exam.SIMPLE_QUESTIONS, { testId: testId(), questionIds: questions.map(({ id }) => id) })
  for (const question of questions) {
    const body = bodies?.[question.id]
    if (body) fillQuestion(question, body)
  }
}

interface QuestionsOptions {
  fetchBodies: FetchBodies
  /** Called when the user wants to go on from the last question, or back from the first one. */
  afterLast?: () => void
  beforeFirst?: () => void
}

/** The questions of a page, the current question, and the bodies around it. The user can move without waiting for the service. */
export function useQuestions({ fetchBodies, afterLast, beforeFirst }: QuestionsOptions) {
  const { after, isTop } = usePage()
  const questions = shallowRef<SheetQuestion[]>([])
  const index = ref(0)
  const underWay = shallowReactive(new Set<SheetQuestion>())

  const current = computed<SheetQuestion | undefined>(() => questions.value[index.value])
  const isLast = computed(() => index.value === questions.value.length - 1)
  /** Whether the body of the current question was requested and did not arrive. */
  const isMissing = computed(() => !!current.value && !current.value.view && !underWay.has(current.value))

  /** Requests the bodies around the current question that are missing and not loading yet. */
  async function loadBodies() {
    const wanted = questions.value
      .slice(...windowAround(index.value, questions.value.length))
      .filter(question => !question.view && !underWay.has(question))
    if (!wanted.length) return

    wanted.forEach(question => underWay.add(question))
    try {
      await fetchBodies(wanted)
    } finally {
      wanted.forEach(question => underWay.delete(question))
    }
  }

  async function goTo(place: number) {
    index.value = place
    await loadBodies()
  }

  /** Returns when the first bodies have been loaded, or have failed to load. */
  function open(list: SheetQuestion[], place = 0) {
    questions.value = list
    return goTo(list[place] ? place : 0) // the list may have become shorter since the page was last loaded
  }

  function move(step: 1 | -1, atEnd?: () => void) {
    if (!current.value) return

    const place = index.value + step
    if (questions.value[place]) throttle(() => void goTo(place), MOVE_TAKES, index)
    else throttle(() => atEnd?.(), 0, index)
  }

  const next = () => move(1, afterLast)
  const prev = () => move(-1, beforeFirst)

  /** Moves on after a short time, in which the user sees their answer, unless they have moved in the meantime. */
  const moveOnFrom = (question: SheetQuestion) => void after(MOVE_TAKES, () => current.value === question && next())

  watch(() => current.value?.view && current.value, shown => shown && isTop() && tell(`第${shown.index + 1}题，${htmlToText(shown.view!.stem)}`))

  // users who return from the login page without a login would be sent there again, and could never leave
  onShow(() => $cache.isLoginSync() && loadBodies())
  onScopeDispose(onNetworkChange(({ isConnected }) => isConnected && loadBodies()))

  return proxyRefs({ list: questions, index, current, isLast, isMissing, open, goTo, next, prev, moveOnFrom, loadBodies })
}

export type Questions = ReturnType<typeof useQuestions>
