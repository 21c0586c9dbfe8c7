import { computed, proxyRefs, watch } from 'vue'
import { withPremium } from '@/api/attempt'
import { useBusy } from '@/composables/useBusy'
import { practiceBrand } from '@/config/practiceBrand'
import { fetchMembership } from '@/features/bank/membership'
import { useBankSection, useBankVisit } from '@/features/bank/useBankVisit'
import { $cache } from '@/utils/cache/userCache'
import { briefly } from '@/utils/comm/core/briefly'
import { layer } from '@/utils/comm/core/layer'
import { bankQuery, requireExamClass } from './chosenBank'
import type { RuleCode } from './examRule'
import { examRule } from './examRule'
import { sendProgress } from '@/features/paper/unsentProgress'
import { useOpenExercise } from './useOpenExercise'
import { useOpenSet } from './useOpenSet'
import { usePremium } from './usePremium'

interface EntryOptions<Figures> {
  code: RuleCode
  /** Without the premium set. */
  testType: number
  /** Asked at every show, for who is logged in; null is a request that failed. */
  fetchFigures: (testType: number) => Promise<Figures | null>
}

/** What is to be practised: how many questions there are, behind which it goes on, and perhaps their type. */
interface Start {
  total?: number
  questionId?: number
  questionType?: number
}

/** The page in front of a practice of the chosen bank: the user's figures, their rule, and the start. */
export function usePracticeEntry<Figures>({ code, testType: plainType, fetchFigures }: EntryOptions<Figures>) {
  const { visit } = useBankVisit({ requireClass: requireExamClass })
  const premium = usePremium(code)
  const openSet = useOpenSet()
  const openExercise = useOpenExercise()

  const testType = computed(() => withPremium(plainType, premium.isOn))
  const isOwn = computed(() => visit.value?.examClass.tikuType === 'person')
  /** The practice comes in papers of as many questions as the rule says. */
  const makesPapers = computed(() => !isOwn.value && !practiceBrand.goesOneByOne)

  if (!practiceBrand.goesOneByOne) watch(visit, premium.read, { flush: 'sync' })

  const membership = useBankSection(({ examClass }) => fetchMembership(examClass), ['show', 'login'])
  const isMember = computed(() => !!membership.model.value?.isMember)

  const { model: figures, status, reload } = useBankSection(async ({ userId }) => {
    await briefly(sendProgress())
    return userId === undefined ? undefined : fetchFigures(testType.value)
  }, ['show', 'login'])

  /** Nobody knows the figures. */
  const isLost = computed(() => status.value === 'fail' && !figures.value)

  /** The other set's figures must not stand under the switch. */
  watch(() => premium.isOn, () => {
    figures.value = undefined
    void reload()
  })

  /** What stands at the end of its row of tools; a bank of the user's own has no rule for the count. */
  const tool = computed(() => {
    if (practiceBrand.goesOneByOne) return 'clear'
    return isOwn.value ? undefined : 'rule'
  })
  const pointsAtRule = computed(() => makesPapers.value && !!figures.value)

  /** What starts follows from the figures, so it waits for those that are on their way or have failed. */
  const { run: start } = useBusy(async (startOf: () => Start) => {
    if (!$cache.isLoginSync(true)) return
    if (status.value) await reload()
    if (status.value === 'load') return // the user has chosen the other set
    if (!figures.value) return layer.loadFailed()

    const { total, questionId = 0, questionType } = startOf()
    if (!total) return layer.info('暂无对应的题目')
    if (makesPapers.value) return openExercise(testType.value, { questionType }, { questionId, questionCount: questionCount() })

    const ofType = questionType !== undefined && { questionType, paperType: 2 }
    await openSet({ testType: testType.value, lastQuestionId: questionId, ...ofType })
  })

  const questionCount = () => examRule(code).questionCount(isMember.value)

  /** What a request says to clear the records of this practice. */
  const clearing = () => ({ ...bankQuery(), testType: testType.value, isJingpin: Number(premium.isOn) })

  return proxyRefs({
    code, visit, premium, testType, isOwn, isMember, tool, pointsAtRule, figures, status, isLost, reload, start, questionCount, clearing,
  })
}

export type PracticeEntry = Omit<ReturnType<typeof usePracticeEntry>, 'figures'>
