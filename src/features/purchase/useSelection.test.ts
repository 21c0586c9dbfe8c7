/*
 * Drives `useSelection` through sequences of taps and compares the ids of the bought items, in
 * order, and the message shown. The table covers taps on the page, the picker's draft and fixed
 * items, while the last test replaces the lists under an existing choice.
 */
import { expect, it, vi } from 'vitest'
import { shallowRef } from 'vue'
import { layer } from '@/utils/comm/core/layer'
import type { Selection } from './useSelection'
import { useSelection } from './useSelection'

const items = [1, 2, 3, 4, 5].map(id => ({ id, price: 10 }))
const [main, second, third, fourth] = items
const words = { keepOne: 'keep one', chooseOne: 'choose one' }

/**
 * The steps are array literals, so the calls run from left to right. Their return values are not
 * used.
 */
type Steps = (selection: Selection<typeof main>) => unknown[]

/** The page always shows the first three items. */
it.each<[string, number[], Steps, number[], string?]>([
  ['the main item can be unticked after another one was ticked', [], s => [s.toggle(third), s.toggle(main)], [3]],
  ['the last item cannot be unticked', [], s => [s.toggle(main)], [1], 'keep one'],
  ['taps do not change a fixed item', [1, 2], s => [s.toggle(third), s.toggle(main), s.toggle(second)], [1, 3]],
  ['"all" ticks every item on the page, except fixed ones', [1, 2], s => [s.toggleDrawn()], [1, 3]],
  ['unticking "all" leaves the main item', [], s => [s.toggleDrawn(), s.toggleDrawn()], [1]],
  ['unticking "all" leaves only the items from the picker', [], s =>
    [s.openPicker(), s.toggleRow(fourth), s.confirm(), s.toggleDrawn(), s.toggleDrawn()], [4]],
  ['a confirmed draft keeps the order in which items were ticked', [], s => [s.openPicker(), s.toggleRow(fourth), s.toggleRow(second), s.confirm()], [1, 4, 2]],
  ['a draft is dropped if the picker is closed', [], s => [s.openPicker(), s.toggleRows(), s.closePicker(), s.openPicker(), s.confirm()], [1]],
  ['an empty draft cannot be confirmed', [], s => [s.openPicker(), s.toggleRows(), s.toggleRows(), s.confirm()], [1], 'choose one'],
  ['unticking all rows does not change a fixed item', [1], s => [s.openPicker(), s.toggleRows(), s.toggleRows(), s.confirm()], [1]],
])('%s', (_, fixed, steps, bought, told) => {
  const info = vi.spyOn(layer, 'info').mockImplementation(() => {})
  const selection = useSelection({ drawn: () => items.slice(0, 3), rows: () => items, isFixed: ({ id }) => fixed.includes(id), words })
  // Without `first`, the choice starts as [1]. In the picker case, confirming gives [1, 4], the
  // first "all" gives [1, 4, 2, 3], and the second removes 1 to 3 and leaves [4].
  steps(selection)
  expect(selection.bought.map(({ id }) => id)).toEqual(bought)
  // A row without a fifth value expects that no message was shown.
  expect(info.mock.lastCall?.[0]).toBe(told)
})

it('keeps the bought items during a search, and uses new prices', () => {
  const [drawn, rows] = [shallowRef([main]), shallowRef(items)]
  const selection = useSelection({ drawn: () => drawn.value, rows: () => rows.value, words })
  selection.toggle(fourth)
  // Item 4 is now in neither list, so `bought` has to fall back to the stored item.
  rows.value = [second]
  // A new object with the same id: items are matched by id, so the price becomes 12 instead of 10.
  drawn.value = [{ ...main, price: 12 }]
  expect(selection.bought).toEqual([{ id: 1, price: 12 }, fourth])
})
