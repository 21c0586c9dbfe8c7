/*
 * Checks that only the points above the wanted one are opened. Showing 111 needs 1 and 11, while
 * the top-level point 1 needs none.
 */
import { expect, it } from 'vitest'
import type { LoreNode } from '@/api/practice'
import { branchesDownTo } from './openBranches'

const point = (loId: number, ...childLores: LoreNode[]): LoreNode => ({ loId, loName: '', counts: 1, childLores })
const tree = [point(1, point(11, point(111)), point(12)), point(2, point(21))]

it.each([[111, [1, 11]], [11, [1]], [1, []], [9, []]])('to show the point %i, opens the points %j', (wanted, open) => {
  expect(branchesDownTo(tree, ({ loId }) => loId === wanted)).toEqual(open)
})
