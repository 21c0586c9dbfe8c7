import { expect, it } from 'vitest'
import { QuestionType } from '@/api/question'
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
])('for a question with 10 points, the score "%s" has the error %s', (text, error) => {
  expect(scoreError(text, 10)).toBe(error)
})

const [first, second] = [1, 2].map(id => ({ id, score: 5, section: { id: 7, title: '简答题' } }))

it.each([
  ['4', '4', true],
  ['99', 0, false],
  ['', 0, true],
])('sends a confirmed score that was changed to "%s" as %s, and a score that was never confirmed as 0', (text, myScore, isScored) => {
  const scores = createScores(1)
  Object.assign(scores.texts, { 1: '3', 2: '5' })
  scores.confirm(first)
  scores.texts[1] = text
  expect([first, second].map(scores.isScored)).toEqual([isScored, false])
  expect(scores.itemListOf([first, second])).toEqual([{ btid: 7, stid: 1, myScore }, { btid: 7, stid: 2, myScore: 0 }])
})

it('takes the scores of another phone for all questions that were not scored on this one, also after a restart', () => {
  const stubsWith = (...scores: (number | undefined)[]) => scores.map((myScore, at) => ({ stid: at + 1, questionType: QuestionType.shortAnswer, myScore }))
  const third = { ...first, id: 3 }
  const scores = createScores(8)
  scores.open(stubsWith(1, undefined, undefined))
  Object.assign(scores.texts, { 2: '2', 3: '2' })
  scores.confirm(second)

  for (const opened of [scores, createScores(8)]) {
    opened.open(stubsWith(4, 4, 4))
    expect(opened.itemListOf([first, second, third]).map(({ myScore }) => myScore)).toEqual(['4', '2', '4'])
  }
})

it('keeps confirmed scores until they have been sent, and shows them instead of the earlier scores', () => {
  const stubs = [2, 3].map((myScore, at) => ({ stid: at + 1, questionType: QuestionType.shortAnswer, myScore }))
  const scores = createScores(9)
  scores.open(stubs)
  expect(scores.isSent([first, second])).toBe(true)

  scores.texts[2] = '5'
  scores.confirm(second)
  const reopened = createScores(9)
  reopened.open(stubs)
  expect([reopened.texts, reopened.isSent([first, second])]).toEqual([{ 1: '2', 2: '5' }, false])

  reopened.forget()
  expect(createScores(9).texts).toEqual({})
})
