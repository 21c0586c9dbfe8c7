import type { MaterialRecord, MaterialTreeNode } from '@/api/material'
import { FREE } from '@/api/material'
import { pathTo } from '@/components/tree'

export const mayRead = ({ hasBuy }: MaterialRecord, { priceType }: MaterialTreeNode) => !!hasBuy || priceType === FREE

/** Ids of the nodes that are open at first: the nodes above the chapter that was read last, or else the first chapter and section. */
export function openAtFirst({ materialTrees, lastChapter }: Pick<MaterialRecord, 'materialTrees' | 'lastChapter'>) {
  const nodes = materialTrees ?? []
  if (lastChapter) return new Set(pathTo(nodes, lastChapter).slice(0, -1))

  return new Set([nodes[0], nodes[0]?.children?.[0]].flatMap(node => node?.children?.length ? node.id : []))
}
