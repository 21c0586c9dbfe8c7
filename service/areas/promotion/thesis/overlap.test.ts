/*
 * Tests how overlapOf splits a text into copied and original passages, and the share that it
 * reports.
 */
import { expect, it } from 'vitest'
import { lettersOf, overlapOf } from './overlap'

/**
 * Reduced to letters, as the library does with its sources.
 */
const SOURCES = [['甲', '春眠不觉晓，处处闻啼鸟。'], ['乙', '处处闻啼鸟，夜来风雨声。GB 50300']].map(([title, text]) => ({ title, text: lettersOf(text) }))

// The share counts letters only: 10 copied of 20 give 0.5, and ｇｂ５０３００ is 7 of 10. A text without
// letters gives 0.
it.each([
  ['白日依山尽', '白日依山尽', 0, 'nothing in common'],
  ['春眠不觉早', '春眠不觉早', 0, 'a match that is one character too short'],
  ['“春眠 不觉\n晓！”白日依山尽', '甲[“春眠 不觉\n晓！”]白日依山尽', 0.5, 'punctuation and blanks make no difference'],
  ['处处闻啼鸟夜来风雨声', '甲[处处闻啼鸟]乙[夜来风雨声]', 1, 'a passage in two sources counts once'],
  ['春眠不觉晓，白日依山尽，春眠不觉晓，黄河入海流', '甲[春眠不觉晓，]白日依山尽，甲[春眠不觉晓，]黄河入海流', 0.5, 'each copy of a passage counts'],
  ['𠮷见ｇｂ５０３００条', '𠮷见乙[ｇｂ５０３００]条', 0.7, 'wide, small and rare characters keep their places'],
  ['……', '……', 0, 'no letters at all'],
])('marks %j as %j, a share of %d: %s', (text, marked, share) => {
  const { passages, similarity } = overlapOf(text, SOURCES, 5)
  expect(passages.map(({ text, source }) => source ? `${source}[${text}]` : text).join('')).toBe(marked)
  expect(similarity).toBeCloseTo(share)
})
