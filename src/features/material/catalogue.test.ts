import { expect, it } from 'vitest'
import type { MaterialTreeNode } from '@/api/material'
import { openAtFirst } from './catalogue'

const node = (id: number, ...children: MaterialTreeNode[]): MaterialTreeNode => ({ id, treeTitle: '', children })
const DEEP = [node(1, node(11, node(111))), node(2, node(21, node(211)), node(22)), node(3)]

it.each([
  ['a book that the user has not read yet', DEEP, 0, [1, 11]],
  ['an unread book whose first chapter has no sections', DEEP.toReversed(), 0, []],
  ['a last chapter on the third level', DEEP, 211, [2, 21]],
  ['a last chapter on the second level', DEEP, 22, [2]],
  ['a last chapter on the top level', DEEP, 3, []],
  ['a last chapter that no longer exists', DEEP, 9, []],
])('opens the right chapters for %s', (_, materialTrees, lastChapter, open) => {
  expect([...openAtFirst({ materialTrees, lastChapter })]).toEqual(open)
})
