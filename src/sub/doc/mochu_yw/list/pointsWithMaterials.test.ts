/*
 * Checks that pruning keeps the paths to materials, while the search covers the unpruned tree.
 */
import { expect, it } from 'vitest'
import type { LoreNode } from '@/api/practice'
import { rowsOf } from '@/components/tree'
import { findPoint, wholeTree, withMaterials } from './pointsWithMaterials'

const point = (loId: number, materialFlag: number, ...childLores: LoreNode[]) => ({ loId, materialFlag, childLores }) as LoreNode

const TREE = wholeTree([
  point(1, 0, point(11, 0, point(111, 1), point(112, 0)), point(12, 1, point(121, 0)), point(13, 0, point(131, 0))),
  point(2, 1),
  point(3, 1, point(31, 0)),
])

// Point 2 has materials but no children, and 3 loses its only child, so both are left out. Point
// 12 stays for its own materials, without 121.
it('lists the points with materials and the points above them, and also finds points without materials', () => {
  expect(rowsOf(withMaterials(TREE), new Set([1, 11, 12, 13, 3])).map(({ node }) => node.id)).toEqual([1, 11, 111, 12])
  expect(findPoint(TREE, 112)?.loId).toBe(112)
  expect(findPoint(TREE, 9)).toBeUndefined()
})
