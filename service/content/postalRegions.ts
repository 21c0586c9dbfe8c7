/** China's provinces, cities and counties by their official codes, which have two digits for each level. */
import { areaList } from '@vant/area-data'
import type { AddressRegion } from '@/api/address'

const regionsOf = (names: Record<string, string>) => Object.entries(names).map(([id, name]): AddressRegion => ({ id: Number(id), name }))

export const postalProvinces = regionsOf(areaList.province_list)
const cities = regionsOf(areaList.city_list)
const counties = regionsOf(areaList.county_list)

/** The cities of a province, or the counties of a city. */
export function regionsIn(parentId: number): AddressRegion[] {
  const [regions, span] = parentId % 10_000 === 0 ? [cities, 10_000] : [counties, 100]
  return regions.filter(({ id }) => id - id % span === parentId)
}
