import { expect, it, vi } from 'vitest'
import { shallowRef } from 'vue'
import { layer } from '@/utils/comm/core/layer'
import type { Selection } from './useSelection'
import { useSelection } from './useSelection'

const items = [1, 2, 3, 4, 5].map(id => ({ id, price: 10 }))
const [main, second, third, fourth] = items
const words = { keepOne: 'keep one', chooseOne: 'choose one' }

type Steps = (selection: Selection<typeof main>) => unknown[]

/** Three stand on the page. */
it.each<[string, number[], Steps, number[], string?]>([
  ['the main one can go once another is bought', [], s => [s.toggle(third), s.toggle(main)], [3]],
  ['the last one stays', [], s => [s.toggle(main)], [1], 'keep one'],
  ['a fixed one ignores taps', [1, 2], s => [s.toggle(third), s.toggle(main), s.toggle(second)], [1, 3]],
  ['all drawn are ticked, but for those that cannot be', [1, 2], s => [s.toggleDrawn()], [1, 3]],
  ['unticking all leaves the main one', [], s => [s.toggleDrawn(), s.toggleDrawn()], [1]],
  ['unticking all leaves only what the picker added', [], s =>
    [s.openPicker(), s.toggleRow(fourth), s.confirm(), s.toggleDrawn(), s.toggleDrawn()], [4]],
  ['a draft counts in the order of its ticks', [], s => [s.openPicker(), s.toggleRow(fourth), s.toggleRow(second), s.confirm()], [1, 4, 2]],
  ['a closed draft is gone', [], s => [s.openPicker(), s.toggleRows(), s.closePicker(), s.openPicker(), s.confirm()], [1]],
  ['an empty draft is refused', [], s => [s.openPicker(), s.toggleRows(), s.toggleRows(), s.confirm()], [1], 'choose one'],
  ['unticking all rows spares a fixed one', [1], s => [s.openPicker(), s.toggleRows(), s.toggleRows(), s.confirm()], [1]],
])('%s', (_, fixed, steps, bought, told) => {
  const info = vi.spyOn(layer, 'info').mockImplementation(() => {})
  const selection = useSelection({ drawn: () => items.slice(0, 3), rows: () => items, isFixed: ({ id }) => fixed.includes(id), words })
  steps(selection)
  expect(selection.bought.map(({ id }) => id)).toEqual(bought)
  expect(info.mock.lastCall?.[0]).toBe(told)
})

it('keeps what is bought through a search, and takes new prices', () => {
  const [drawn, rows] = [shallowRef([main]), shallowRef(items)]
  const selection = useSelection({ drawn: () => drawn.value, rows: () => rows.value, words })
  selection.toggle(fourth)
  rows.value = [second]
  drawn.value = [{ ...main, price: 12 }]
  expect(selection.bought).toEqual([{ id: 1, price: 12 }, fourth])
})
