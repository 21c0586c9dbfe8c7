import { proxyRefs, ref } from 'vue'
import { $cache } from '@/utils/cache/userCache'
import { isOwnBankChosen } from './chosenBank'
import type { RuleCode } from './examRule'
import { examRule } from './examRule'

/** The subject has a premium set if this mode is among those that the home page of the bank has stored. */
const PREMIUM_MODE = 'jplx'

/** The switch for the premium set of a practice. The choice is stored in the rule, and also applies while the switch is hidden. */
export function usePremium(code: RuleCode, subjectId?: () => number) {
  const isOn = ref(false)
  const isOffered = ref(false)

  function read() {
    isOn.value = !!examRule(code, subjectId?.()).read().isJingPin
    isOffered.value = !isOwnBankChosen() && ($cache.getStorageSync<string[]>('Exam.EXAM_MODELS_ICON') || []).includes(PREMIUM_MODE)
  }

  function toggle() {
    isOn.value = !isOn.value
    examRule(code, subjectId?.()).change({ isJingPin: isOn.value })
  }

  return proxyRefs({ isOn, isOffered, read, toggle })
}

export type Premium = ReturnType<typeof usePremium>
