import { TestType, withPremium } from '@/api/attempt'
import type { LoreNode } from '@/api/practice'
import { WHOLE_COUNTRY } from '@/utils/cache/records'
import { $cache } from '@/utils/cache/userCache'
import { useClearing } from './useClearing'
import { useOpenSet } from './useOpenSet'

/** The actions for the rows of `LoreRows`: practising a knowledge point and clearing its records. `tclassId` 0: the chosen subject. */
export function useLorePractice(onCleared: () => void, { tclassId = 0, isPremium = () => false }: { tclassId?: number, isPremium?: () => boolean } = {}) {
  const openSet = useOpenSet()
  const clearRecords = useClearing(onCleared)

  const fields = () => ({ tclassId, provinceCode: $cache.getProvince().code ?? WHOLE_COUNTRY.code, isJingpin: Number(isPremium()) })

  return {
    practise: ({ loId, lastQuestionId = 0 }: LoreNode) =>
      openSet({ testType: withPremium(TestType.point, isPremium()), lastQuestionId, loreId: loId, tclassId: tclassId || undefined }),
    clear: ({ loId }: LoreNode) => clearRecords('point', { ...fields(), loid: loId }),
    clearAll: () => clearRecords('allPoints', fields()),
  }
}
