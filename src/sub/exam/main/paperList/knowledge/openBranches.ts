import type { LoreNode } from '@/api/practice'

/** The ids of the points that must be open, so that every wanted point is visible. */
export function branchesDownTo(points: LoreNode[], isWanted: (point: LoreNode) => boolean): number[] {
  return points.flatMap(({ loId, childLores = [] }) => {
    const below = branchesDownTo(childLores, isWanted)
    return below.length || childLores.some(isWanted) ? [loId, ...below] : []
  })
}

export const isFreeToTry = ({ selfFree }: LoreNode) => selfFree === 'Y'
