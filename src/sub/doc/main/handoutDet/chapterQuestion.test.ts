/*
 * Checks which answers a book's question shows, depending on its type and on which answers are
 * present.
 */
import { expect, it } from 'vitest'
import { QuestionType } from '@/api/question'
import { chapterQuestion } from './chapterQuestion'

it.each([
  ['shows no answer for a judgement without one, even if it has an analysis', { questionType: QuestionType.judgement }, []],
  ['shows an answer for each group of options', { questionType: QuestionType.multiple, answer: { groupAnswerList: [['A', 'C'], ['B']] } }, ['AC', 'B']],
  ['shows the answers of the book for blanks', { questionType: QuestionType.fillIn, answer: { strAnswerList: ['3'] }, answerOld: ['三', '五'] }, ['三', '五']],
  ['shows the analysis if a written answer is missing', { questionType: QuestionType.shortAnswer }, ['解析']],
])('%s', (_, question, answers) => {
  // Every case gets the same analysis, so the empty result for the judgement proves that the
  // analysis is not used there.
  expect(chapterQuestion({ ...question, answerAnalysis: '解析' }).answers).toEqual(answers)
})
