/*
 * Checks the tree helpers on one small tree, where a missing and an empty `children` list both
 * have to make a leaf.
 */
import { expect, it } from 'vitest'
import type { TreeNode } from './tree'
import { leavesOf, pathTo, rowsOf } from './tree'

const tree: TreeNode[] = [
  { id: 1, children: [{ id: 11 }, { id: 12, children: [{ id: 121 }] }] },
  { id: 2, children: [] },
]

it('finds the leaves and the path to a node', () => {
  expect(leavesOf(tree).map(({ id }) => id)).toEqual([11, 121, 2])
  expect(pathTo(tree, 121)).toEqual([1, 12, 121])
  expect(pathTo(tree, 9)).toEqual([])
})

// Node 12 alone in the open set shows nothing more, because its parent is closed.
it.each([
  [[], ['1', '2']],
  [[1], ['1', '1.1', '1.2', '2']],
  [[12], ['1', '2']],
  [[1, 12], ['1', '1.1', '1.2', '1.2.1', '2']],
])('with the nodes %o open, shows the rows %o', (open, places) => {
  expect(rowsOf(tree, new Set(open)).map(({ place }) => place.join('.'))).toEqual(places)
})
