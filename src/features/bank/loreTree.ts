import type { LoreNode } from '@/api/practice'

export interface LoreBranch {
  id: number
  point: LoreNode
  children: this[]
}

/** The knowledge points as a tree of rows. Points without questions are left out, except on the top level. */
export const branchesOf = (points: LoreNode[]): LoreBranch[] => points.map(point => ({
  id: point.loId,
  point,
  children: branchesOf(point.childLores?.filter(({ counts }) => counts) ?? []),
}))
