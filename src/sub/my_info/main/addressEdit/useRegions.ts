import { computed, shallowReactive, shallowRef } from 'vue'
import { Exam } from '@/api'
import type { AddressPlace, AddressRegion } from '@/api/address'
import { $req } from '@/utils/comm/core/request'

/** The parent of the provinces. */
const COUNTRY = 0
const LEVELS = 3

/** The provinces, the cities of the chosen province, and the counties of the chosen city. Each list is loaded when it is first needed. */
export function useRegions() {
  const known = shallowReactive(new Map<number, AddressRegion[]>())
  const wanted = shallowRef<(number | undefined)[]>([])

  /** For each level the regions and the chosen one: the wanted region, or else the first. `missing` is the parent of the next list to load. */
  const path = computed(() => {
    const levels: { regions: AddressRegion[], chosen: AddressRegion }[] = []
    for (let parentId = COUNTRY; levels.length < LEVELS;) {
      const regions = known.get(parentId)
      if (!regions) return { levels, missing: parentId }
      if (regions.length === 0) break

      const chosen = regions.find(({ id }) => id === wanted.value[levels.length]) ?? regions[0]
      levels.push({ regions, chosen })
      parentId = chosen.id
    }
    return { levels }
  })

  /** Chooses these regions, and loads the lists that this needs. Returns false if a list could not be loaded. */
  async function turnTo(ids: (number | undefined)[]): Promise<boolean> {
    wanted.value = ids
    for (let parentId; (parentId = path.value.missing) !== undefined;) {
      const regions = await (parentId === COUNTRY ? $req.getData(Exam.LIST_PROVINCE) : $req.getData(Exam.LIST_CITY_BY_PARENT_ID, { parentId }))
      if (!regions) return false

      known.set(parentId, regions)
    }
    return true
  }

  const levels = computed(() => path.value.levels)

  /** Always has all fields: when a page copies the place into an address, the former city and county have to disappear. */
  const place = computed((): AddressPlace => {
    const [province, city, county]: (AddressRegion | undefined)[] = levels.value.map(({ chosen }) => chosen)
    return {
      provinceId: province?.id,
      provinceName: province?.name,
      cityId: city?.id,
      cityName: city?.name,
      countyId: county?.id,
      countyName: county?.name,
    }
  })

  return { levels, place, turnTo }
}
