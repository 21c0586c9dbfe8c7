import { computed, proxyRefs, ref, watch } from 'vue'
import { Exam } from '@/api'
import type { BuyArea } from '@/api/areas'
import { useFetched } from '@/composables/useFetched'
import { packageBasket } from '@/features/purchase/baskets'
import { useDelivery } from '@/features/purchase/useDelivery'
import { WHOLE_COUNTRY } from '@/utils/cache/records'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'

const isForAllSubjects = ({ tags }: BuyArea) => Number(!!tags?.includes('全科班'))

async function fetchPackages(tclassId: number) {
  const provinceCode = $cache.getProvince().code || WHOLE_COUNTRY.code
  const bySubject = await $req.getData(Exam.GET_TCLASSES_BUY_AREA, { ids: [tclassId], areaType: 'group', provinceCode })
  const list = bySubject?.[tclassId] ?? []
  return bySubject && { tclassId, list: list.toSorted((one, other) => isForAllSubjects(other) - isForAllSubjects(one)) }
}

/** The study packages of a subject, with the contents, the add-ons and the delivery address of the chosen package. */
export function usePackageOffer() {
  const { model: shelf, status, load } = useFetched(fetchPackages)
  const detail = useFetched((id: number) => $req.getData(Exam.AREA_GROUP_DETAIL, { tclassId: 0, id }))
  const offered = useFetched((id: number) => $req.getData(Exam.RELATE_AREAS, { areaIds: [id] }))
  const address = useDelivery()

  const list = computed(() => shelf.value?.list ?? [])
  const chosenId = ref<number>()
  const chosen = computed(() => list.value.find(({ id }) => id === chosenId.value) ?? list.value.at(0))
  const addOns = computed(() => offered.model.value ?? [])
  const addedIds = ref<number[]>([])

  function loadContents() {
    if (chosen.value) void Promise.all([detail.load(chosen.value.id), offered.load(chosen.value.id)])
  }

  /** If a later reply has the same package, the chosen add-ons stay, with their new prices. */
  watch(chosen, (now, before) => {
    if (now?.id !== before?.id) {
      addedIds.value = []
      detail.clear()
      offered.clear()
    }
    loadContents()
  })

  const basket = computed(() => chosen.value && packageBasket({
    area: chosen.value,
    addOns: addOns.value.filter(({ id }) => addedIds.value.includes(id)),
    tclassId: shelf.value!.tclassId,
    addressId: address.value?.id,
  }))

  return proxyRefs({
    status,
    load,
    list,
    chosen,
    choose: (id: number) => void (chosenId.value = id),
    contents: computed(() => detail.model.value?.area),
    contentsStatus: detail.status,
    loadContents,
    addOns,
    addedIds,
    add: (ids: number[]) => void (addedIds.value = ids),
    address,
    basket,
  })
}

export type PackageOffer = ReturnType<typeof usePackageOffer>
