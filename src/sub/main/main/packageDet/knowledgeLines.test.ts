import { expect, it } from 'vitest'
import type { LoreNode } from '@/api/practice'
import { knowledgeLines } from './knowledgeLines'

const point = (loName: string, counts: number, childLores?: LoreNode[]) => ({ loName, counts, childLores }) as LoreNode

it('leaves out a point without questions, but still counts it and lists its children', () => {
  const tree = [point('成本', 4), point('进度', 0, [point('网络计划', 3, [point('时差', 0), point('关键线路', 3)])]), point('质量', 2)]

  expect(knowledgeLines(tree).map(({ text }) => text)).toEqual(['1.成本(4题)', '2.1. 网络计划(3题)', '2.1.2. 关键线路(3题)', '3.质量(2题)'])
})
