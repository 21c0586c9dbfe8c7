import { expect, it } from 'vitest'
import { outsideTexts } from './outsideTexts'

it.each([
  [{ questionMap: [{ A: '甲' }] }, { question: '<p><b>题</b></p><p>A.甲</p>' }],
  [{ questionMap: [{ A: '甲' }, { A: '乙' }] }, { question: '<p><b>题</b></p><p>问题1：</p><p>A.甲</p><p>问题2：</p><p>A.乙</p>' }],
  [{ answerArray: [['A', 'C']], analysisArray: [['因为']] }, { answer: '<p>AC</p>', analysis: '<p>因为</p>' }],
  [{ answerArray: [['A'], ['B']] }, { answer: '<p>答案1：A</p><p>答案2：B</p>', analysis: '' }],
  [{ answerArray: [[]], analysisArray: [['因', '为']] }, { answer: '<p>因为</p>', analysis: '' }],
])('turns the fields %j into the texts %j', (fields, texts) => {
  expect(outsideTexts({ id: 1, tigan: '题', ...fields })).toMatchObject(texts)
})
