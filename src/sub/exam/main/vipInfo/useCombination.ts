import { computed, proxyRefs, shallowRef } from 'vue'
import type { BuyArea } from '@/api/areas'
import { toFen } from '@/api/prices'

/** The user's choice: a bank with add-ons, or one alternative instead of this bank. */
export function useCombination(area: () => BuyArea | undefined) {
  const alternative = shallowRef<BuyArea>()
  const added = shallowRef<BuyArea[]>([])
  const target = computed(() => alternative.value ?? area())

  function toggleAddOn(addOn: BuyArea) {
    alternative.value = undefined
    added.value = added.value.includes(addOn) ? added.value.filter(other => other !== addOn) : [...added.value, addOn]
  }

  function toggleAlternative(other: BuyArea) {
    added.value = []
    alternative.value = alternative.value === other ? undefined : other
  }

  /** The price of the choice, in fen. */
  const total = computed(() => [...added.value, target.value].reduce((sum, one) => sum + toFen(one?.price), 0))

  return proxyRefs({ alternative, added, target, total, toggleAddOn, toggleAlternative })
}

export type Combination = ReturnType<typeof useCombination>
