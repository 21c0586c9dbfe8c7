import type { LoreNode } from '@/api/practice'

export interface LoreBranch {
  id: number
  point: LoreNode
  children: this[]
}

/** The points as a tree of rows. Below the top, a point without questions is left out. */
export const branchesOf = (points: LoreNode[]): LoreBranch[] => points.map(point => ({
  id: point.loId,
  point,
  children: branchesOf(point.childLores?.filter(({ counts }) => counts) ?? []),
}))
