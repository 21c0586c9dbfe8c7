import type { LoreNode } from '@/api/practice'

export interface KnowledgeLine {
  text: string
  /** The level in the tree; 0 for the top level. */
  depth: number
}

/** The points that have questions, numbered by their places in the tree. Points without questions are left out, but still counted. */
export const knowledgeLines = (points: LoreNode[], above: number[] = []): KnowledgeLine[] => points.flatMap((point, at) => {
  const place = [...above, at + 1]
  const line = { text: `${place.join('.')}.${above.length > 0 ? ' ' : ''}${point.loName}(${point.counts}题)`, depth: above.length }
  return [...point.counts ? [line] : [], ...knowledgeLines(point.childLores ?? [], place)]
})
