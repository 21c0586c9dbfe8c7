import type { LoreNode } from '@/api/practice'

export interface KnowledgeLine {
  text: string
  /** 0 at the top. */
  depth: number
}

/** The points that have questions, numbered by their places in the tree. One without any keeps its number. */
export const knowledgeLines = (points: LoreNode[], above: number[] = []): KnowledgeLine[] => points.flatMap((point, at) => {
  const place = [...above, at + 1]
  const line = { text: `${place.join('.')}.${above.length > 0 ? ' ' : ''}${point.loName}(${point.counts}题)`, depth: above.length }
  return [...point.counts ? [line] : [], ...knowledgeLines(point.childLores ?? [], place)]
})
