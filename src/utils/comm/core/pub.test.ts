import { expect, it } from 'vitest'
import { services } from '@/utils/examApp'

const { pub } = services.$u

it.each([
  [0.125, 2, 0.13],
  [1.005, 2, 1],
  [-0.25, 1, -0.2],
  ['12.50', 2, 12.5],
  [3.14159, 0, 3.14159],
  [0, 2, 0],
  ['', 2, ''],
])('rounds %s to %d places: %s', (value, places, rounded) => {
  expect(pub.toFixed(value, places)).toBe(rounded)
})

it('sorts pinned subjects first, the latest pin on top, and the others by their number', () => {
  const subjects = [
    { name: 'third', serialNum: 2 },
    { name: 'second', isTop: true, topTime: 100, serialNum: 3 },
    { name: 'fourth', serialNum: 5 },
    { name: 'first', isTop: true, topTime: 200, serialNum: 4 },
  ]
  const sorted = subjects.toSorted(pub.compare('isTop', 'topTime', 'serialNum'))
  expect(sorted.map(({ name }) => name)).toEqual(['first', 'second', 'third', 'fourth'])
})

it('a version is newer only if the other one is known and older', () => {
  expect([pub.isVesion('5.6.10', '5.6.5'), pub.isVesion('5.6.5', '5.6.5'), pub.isVesion('5.6.5', '')])
    .toEqual([true, false, false])
})

it('compares lists without regard to their order', () => {
  const given = ['B', 'A']
  expect(pub.areArraysEqualUnordered(given, ['A', 'B'])).toBe(true)
  expect(pub.areArraysEqualUnordered(given, ['A', 'A'])).toBe(false)
  expect(pub.areArraysEqualUnordered(given, ['A', 'B', 'C'])).toBe(false)
  expect(given).toEqual(['B', 'A'])
})

it('lists the options of a question in their order', () => {
  expect(pub.objectToArray({ B: '对', A: '错' })).toEqual([{ key: 'B', value: '对' }, { key: 'A', value: '错' }])
  expect(pub.objectToArray(null)).toEqual([])
})
