import { proxyRefs, ref } from 'vue'
import { $cache } from '@/utils/cache/userCache'
import { isOwnBankChosen } from './chosenBank'
import type { RuleCode } from './examRule'
import { examRule } from './examRule'

/** The mode by which a bank's home says that the subject has a premium set. */
const PREMIUM_MODE = 'jplx'

/** Whether a practice is of the premium set. The choice is part of its rule, and holds also while it is not offered. */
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
