import { expect, it, vi } from 'vitest'
import { placeText } from '@/api/address'
import { $req } from '@/utils/comm/core/request'
import { useRegions } from './useRegions'

const INSIDE: Record<number, [number, string][]> = {
  0: [[1, '甲省'], [2, '乙省']],
  1: [[11, '东市'], [12, '西市']],
  2: [],
  11: [[111, '前区']],
  12: [[121, '左区'], [122, '右区']],
}

const serve = () => vi.spyOn($req, 'getData').mockImplementation(async (_, ask) =>
  INSIDE[(ask as { parentId: number } | undefined)?.parentId ?? 0].map(([id, name]) => ({ id, name })))

it('clears the former city and county for a region that has none', async () => {
  serve()
  const { place, turnTo } = useRegions()
  await turnTo([1, 12, 122])
  const address = { ...place.value }
  expect(placeText(address)).toBe('甲省西市右区')

  await turnTo([2, 12, 122])
  expect(Object.assign(address, place.value)).toEqual({ provinceId: 2, provinceName: '乙省' })
})

it('requests a list again after a failure, but no other list', async () => {
  const getData = serve()
  const { place, turnTo } = useRegions()
  await turnTo([])
  getData.mockClear().mockResolvedValueOnce(null)
  expect([await turnTo([1, 12]), await turnTo([1, 12])]).toEqual([false, true])
  expect(getData).toHaveBeenCalledTimes(2)
  expect(placeText(place.value)).toBe('甲省西市左区')
})
