/*
 * Checks that the group with year 0 gets no tab of its own: its paper only raises the count of 全部
 * to 3.
 */
import { expect, it } from 'vitest'
import { yearTabsOf } from './years'

const groups = [2025, 0, 2024].map(id => ({ id, paperYear: id, realList: [{ id, paperName: '', itemCount: 1, priceType: 1 }] }))

it.each([
  [false, [['2025年', 1], ['2024年', 1]]],
  [true, [['全部', 3], ['2025年', 1], ['2024年', 1]]],
])('shows papers without a year only in the tab for all papers (there is such a tab: %s)', (withAll, tabs) => {
  expect(yearTabsOf(groups, withAll).map(({ text, papers }) => [text, papers.length])).toEqual(tabs)
})
