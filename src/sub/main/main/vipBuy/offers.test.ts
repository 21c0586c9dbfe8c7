/*
 * Checks the order, the filtering and the first choice of offers, and then the figures and
 * privileges of one offer. The sample areas stand from expensive to cheap, so the expected ids
 * also prove the sorting.
 */
import { expect, it } from 'vitest'
import type { BuyArea } from '@/api/areas'
import { areaOffers, figuresOf, privilegesOf, productOffers } from './offers'

const area = (id: number, price: number, more: Partial<BuyArea> = {}): BuyArea => ({ id, price, areaName: '', areaType: 'tiku', ...more })

const areas = [
  area(5, 399, { areaType: 'group', tags: '押题试卷' }),
  area(4, 299, { areaType: 'group', soutiCount: 500, isTiku: true }),
  area(2, 199, { tags: '押题试卷' }),
  area(3, 199),
  area(1, 99, { tags: '押题试卷,经典母题' }),
]
const usual = { seriesTags: [], prefersPackage: true }

// Area 2 is missing in the first case because it costs 199, the same as area 3, and not more. In
// the second, no area has the id 9, and area 4 has searches and so becomes "souti", which leaves 5
// as the first "group".
it.each([
  ['the area in the address and all more expensive areas', 3, usual, [3, 4, 5], 3],
  ['all areas, and chooses a package without searches at first', 9, usual, [1, 2, 3, 4, 5], 5],
  ['all areas, and chooses the cheapest area at first', 0, { ...usual, prefersPackage: false }, [1, 2, 3, 4, 5], 1],
  ['the areas in the same series as the area in the address', 2, { ...usual, seriesTags: ['押题试卷', '经典母题'] }, [1, 2, 5], 2],
])('offers %s', (_, mainId, brand, ids, firstId) => {
  const { offers, first } = areaOffers(areas, mainId, brand)
  expect([offers.map(({ id }) => id), first?.id]).toEqual([ids, firstId])
})

it('lists a product before areas with the same price, and leaves out cheaper areas', () => {
  expect(productOffers(area(7, 199, { areaType: 'Course' }), areas).offers.map(({ id }) => id)).toEqual([7, 2, 3, 4, 5])
})

// 12,345 is shortened to "1W", while 9999 stays below the limit. The 30 videos are left out
// because the area counts as "souti", and `jpsp: 0` adds no privilege.
it('shows the number of searches for a package with searches, and its privileges', () => {
  const { first } = areaOffers([{ ...areas[1], videoNum: 30, otherData: { mn: 9999, total: 12_345, stjj: 1, jpsp: 0 } }], 4, usual)
  expect(figuresOf(first!).map(({ count, unit }) => count + unit)).toEqual(['500次', '9999套', '1W道'])
  expect(privilegesOf(first!).map(({ name }) => name)).toEqual(['语音搜题', '拍照搜题', '试题讲解'])
})
