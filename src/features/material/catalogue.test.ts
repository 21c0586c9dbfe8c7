import { expect, it } from 'vitest'
import type { MaterialTreeNode } from '@/api/material'
import { openAtFirst } from './catalogue'

const node = (id: number, ...children: MaterialTreeNode[]): MaterialTreeNode => ({ id, treeTitle: '', children })
const DEEP = [node(1, node(11, node(111))), node(2, node(21, node(211)), node(22)), node(3)]

it.each([
  ['nothing read: the first chapter and its first section', DEEP, 0, [1, 11]],
  ['nothing read, and the book begins with a leaf', DEEP.toReversed(), 0, []],
  ['a leaf of the third level', DEEP, 211, [2, 21]],
  ['a leaf of the second', DEEP, 22, [2]],
  ['a leaf at the top', DEEP, 3, []],
  ['a chapter that is gone', DEEP, 9, []],
])('unfolds for %s', (_, materialTrees, lastChapter, open) => {
  expect([...openAtFirst({ materialTrees, lastChapter })]).toEqual(open)
})
