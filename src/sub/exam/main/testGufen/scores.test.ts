import { expect, it } from 'vitest'
import { createScores, scoreError } from './scores'

const INVALID = '本题总分为10分，输入值无效，请重新输入！'

it.each([
  ['0', undefined],
  ['10', undefined],
  [' 7.5 ', undefined],
  ['', '请输入分值！'],
  ['10.5', INVALID],
  ['-1', INVALID],
  ['.', INVALID],
  ['3分', INVALID],
  ['1e1', INVALID],
])('of ten points, "%s" is told %s', (text, error) => {
  expect(scoreError(text, 10)).toBe(error)
})

it.each<[string, string | number, string]>([
  ['4', '4', 'confirmed'],
  ['3', '3', 'changed afterwards'],
  ['99', 0, 'spoilt afterwards'],
  ['', 0, 'emptied afterwards'],
])('a confirmed score that now reads "%s" is sent as %s: %s', (text, myScore) => {
  const [first, second] = [1, 2].map(id => ({ id, score: 5, section: { id: 7, title: '简答题' } }))
  const scores = createScores()
  Object.assign(scores.texts, { 1: '4', 2: '5' })
  scores.confirm(first)
  scores.texts[1] = text

  expect(scores.isScored(first)).toBe(myScore !== 0)
  expect(scores.itemListOf([first, second])).toEqual([{ btid: 7, stid: 1, myScore }, { btid: 7, stid: 2, myScore: 0 }])
})
