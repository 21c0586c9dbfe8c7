/*
 * Loads three levels of a small tree through a mocked request and compares the order of the ids on
 * each level.
 */
import { expect, it, vi } from 'vitest'
import type { CatalogueNode } from '@/api/bank'
import { $req } from '@/utils/comm/core/request'
import { useSubjectTree } from './useSubjectTree'

const node = (id: number, remark: string, sort: number) => ({ id, name: String(id), remark, sort }) as CatalogueNode

it('sorts exams by their initials, subjects by `sort`, and leaves categories as they are', async () => {
  // Initials and `sort` contradict each other below the root, so a wrong rule shows: by `sort`,
  // the children of 2 would be 21, 22.
  const children: Record<number, CatalogueNode[]> = {
    [-1]: [node(2, 'B', 2), node(1, 'A', 1)],
    2: [node(21, 'Z', 1), node(22, 'C', 2)],
    22: [node(221, 'A', 9), node(222, 'B', 3)],
  }
  vi.spyOn($req, 'getData').mockImplementation(async (_, ask) => children[(ask as { tclassId: number }).tclassId])
  const tree = useSubjectTree()
  const listed = []
  // The loads run one after another, because node 2 is recognised as a category only once the root
  // level is there.
  for (const id of [-1, 2, 22]) listed.push((await tree.load(id)).map(({ id }) => id))
  expect(listed).toEqual([[2, 1], [22, 21], [222, 221]])
})
