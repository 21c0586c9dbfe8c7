import { computed, reactive, shallowRef, watch } from 'vue'
import { ZHIXUE } from '@/api'
import { useFetched } from '@/composables/useFetched'
import { packageBrand } from '@/config/packageBrand'
import type { Basket } from '@/features/purchase/baskets'
import { ORDER_KINDS } from '@/features/purchase/orderKinds'
import { toFen } from '@/features/purchase/pricing'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import { firstTicks, toggleSubject } from './subjectTicks'
import type { PackageState } from './usePackage'
import { CHAIN_TAG } from './usePackage'

/** The subjects that can be bought from a tagged package, and the subjects that are ticked. */
export function useTaggedSubjects(pack: PackageState) {
  const isOffered = computed(() => !!packageBrand.sellsBySubject && pack.isKL)

  const { model, status, load } = useFetched(async () => {
    const tclassId = pack.detail?.examId || $cache.getStudiedClass()?.sid || 0
    const bySubject = await $req.getData(ZHIXUE.GET_EXAM_GROUP_AREA_TCLASS_INFO, { tclassId, tag: CHAIN_TAG })
    return bySubject && Object.entries(bySubject).map(([id, subject]) => ({ id: Number(id), ...subject }))
  })
  watch(isOffered, () => load(), { once: true })

  const list = computed(() => model.value ?? [])
  const tapped = shallowRef<number[]>()
  const ticked = computed(() => tapped.value ?? firstTicks(list.value.map(({ id }) => id), pack.area?.tclassId))

  const basket = computed<Basket | undefined>(() => {
    const subjects = list.value.filter(({ id }) => ticked.value.includes(id))
    if (!pack.area || subjects.length === 0) return undefined

    const { expDay, classList } = pack.area
    const lines = subjects.map(({ tclassName, price }) => ({ name: tclassName, price: toFen(price) }))
    const areaList = subjects.flatMap(({ areaIds }) => areaIds)
    const productAmount = lines.reduce((sum, { price }) => sum + price, 0)
    return {
      lines,
      couponQuestion: { productAmount, productType: 12, productIds: areaList },
      order: { ...ORDER_KINDS.bank, combination: { type: 3, areaList, expireDay: expDay, sourceClassId: classList?.at(-1)?.id ?? '' } },
    }
  })

  return reactive({
    isOffered,
    list,
    status,
    load,
    ticked,
    toggle: (id: number) => void (tapped.value = toggleSubject(ticked.value, id)),
    basket,
  })
}

export type TaggedSubjects = ReturnType<typeof useTaggedSubjects>
