import type { LoreNode } from '@/api/practice'
import type { LoreBranch } from '@/features/bank/loreTree'

export const wholeTree = (points: LoreNode[]): LoreBranch[] =>
  points.map(point => ({ id: point.loId, point, children: wholeTree(point.childLores ?? []) }))

export const hasMaterials = ({ materialFlag }: LoreNode) => materialFlag === 1

const pruned = (branches: LoreBranch[]): LoreBranch[] => branches
  .map(branch => ({ ...branch, children: pruned(branch.children) }))
  .filter(({ point, children }) => hasMaterials(point) || children.length > 0)

/** The points that have materials, with the points above them. Chapters without such points are left out, even with own materials. */
export const withMaterials = (branches: LoreBranch[]) => pruned(branches).filter(({ children }) => children.length > 0)

export const findPoint = (branches: LoreBranch[], id: number): LoreNode | undefined =>
  branches.map(branch => branch.id === id ? branch.point : findPoint(branch.children, id)).find(Boolean)
