import { expect, it } from 'vitest'
import { QuestionType } from '@/api/question'
import { chapterQuestion } from './chapterQuestion'

it.each([
  ['a judgement without an answer has none, whatever its analysis', { questionType: QuestionType.judgement }, []],
  ['groups of options have theirs each', { questionType: QuestionType.multiple, answer: { groupAnswerList: [['A', 'C'], ['B']] } }, ['AC', 'B']],
  ['blanks have those of the book', { questionType: QuestionType.fillIn, answer: { strAnswerList: ['3'] }, answerOld: ['三', '五'] }, ['三', '五']],
  ['an essay without one has its analysis', { questionType: QuestionType.shortAnswer }, ['解析']],
])('%s', (_, question, answers) => {
  expect(chapterQuestion({ ...question, answerAnalysis: '解析' }).answers).toEqual(answers)
})
