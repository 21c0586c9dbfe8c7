import { TestType, withPremium } from '@/api/attempt'
import type { LoreNode } from '@/api/practice'
import { WHOLE_COUNTRY } from '@/utils/cache/records'
import { $cache } from '@/utils/cache/userCache'
import { useClearing } from './useClearing'
import { useOpenSet } from './useOpenSet'

/** What the rows of `LoreRows` do for the chosen subject. */
export function useLorePractice(onCleared: () => void, isPremium = () => false) {
  const openSet = useOpenSet()
  const clearRecords = useClearing(onCleared)

  const fields = () => ({ tclassId: 0, provinceCode: $cache.getProvince().code ?? WHOLE_COUNTRY.code, isJingpin: Number(isPremium()) })

  return {
    practise: ({ loId, lastQuestionId = 0 }: LoreNode) =>
      openSet({ testType: withPremium(TestType.point, isPremium()), lastQuestionId, loreId: loId }),
    clear: ({ loId }: LoreNode) => clearRecords('point', { ...fields(), loid: loId }),
    clearAll: () => clearRecords('allPoints', fields()),
  }
}
