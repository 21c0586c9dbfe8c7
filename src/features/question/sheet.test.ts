/*
 * Follows a question of a paper from its saved answer to what is sent, judged and resumed.
 * `questionsOf` builds the records, `fillQuestion` adds a body, and the other functions read or
 * change the same record. Several cases leave the body out, because a saved answer has to survive
 * even if the body is never loaded. What `judge` stores is checked through `verdictOf`, the look
 * on the card.
 */
import { describe, expect, it } from 'vitest'
import type { PaperSheet, QuestionBody, QuestionStub } from '@/api/attempt'
import type { QuestionType } from '@/api/question'
import { verdictOf } from './cardLooks'
import { answerListOf, fillQuestion, groupListOf, judge, questionsOf, resumePlace, setAnswer } from './sheet'

/**
 * The stub is spread last, so a test can replace the default id and type. Ids start at 0 in the
 * first section and at 10 in the second.
 */
const sheetOf = (...sections: Partial<QuestionStub>[][]): PaperSheet => ({
  recid: 1,
  tclassId: 1011,
  paperName: '',
  paperType: 3,
  bigItemList: sections.map((stubs, at) => ({
    btid: at + 1,
    title: '',
    smallItemList: stubs.map((stub, place) => ({ stid: at * 10 + place, questionType: 0, ...stub })),
  })),
})

const option = { A: '甲', B: '乙', C: '丙', D: '丁' }
const oneGroup = { stem: { isParse: true, option }, answer: { strAnswerList: ['A', 'C'] } }
const twoGroups = { stem: { isParse: true, groupOption: [option, option] }, answer: { groupAnswerList: [['A'], ['D']] } }
const twoLetterGroups = { stem: { isParse: false }, optionNum: '4,4' }
const blanks = { stem: { isParse: true }, optionNum: '2', answer: { strAnswerList: ['甲', '乙'] } }

function resumed(questionType: QuestionType, myAnswer: string[], body?: Partial<QuestionBody>, isOwn = false) {
  const [question] = questionsOf(sheetOf([{ questionType, myAnswer }]), { isOwn })
  if (body) fillQuestion(question, { questionType, ...body })
  return question
}

describe('sends a saved answer unchanged', () => {
  // An empty group must keep its place: "" and "D" become an empty list and a list with D. Without
  // a body the groups are unknown, so each saved text counts as a group, and "AC" is split into
  // its letters.
  it.each([
    ['two groups', resumed(0, ['A', 'D'], twoGroups), [['A'], ['D']]],
    ['two groups without texts', resumed(0, ['A', 'D'], twoLetterGroups), [['A'], ['D']]],
    ['two groups whose body was not loaded', resumed(0, ['A', 'D']), [['A'], ['D']]],
    ['only the second group', resumed(0, ['', 'D']), [[], ['D']]],
    ['one group, letter by letter', resumed(1, ['A', 'C'], oneGroup), [['A', 'C']]],
    ['one group whose body was not loaded', resumed(1, ['AC']), [['A', 'C']]],
    ['a text', resumed(3, ['先A后C']), [['先A后C']]],
    ['the blanks of a question from an own bank', resumed(5, ['@#@乙'], blanks, true), [['', '乙']]],
    ['an empty answer', resumed(0, ['']), []],
  ])('%s', (_, question, groupList) => {
    expect(groupListOf(question)).toEqual(groupList)
  })
})

it('uses the id of the question for notes and collections, and its id in the paper for answers', () => {
  const [question] = questionsOf(sheetOf([{ stid: 7, questionId: 10111101 }]))
  expect([question.questionId, answerListOf([question])[0].stid]).toEqual([10111101, 7])
})

it.each([
  ['还没写完', [['还没写完']]],
  ['  ', []],
])('sends the text "%s" as it is, or no answer if it is blank, and keeps a mark that was set before the body was loaded', (text, groupList) => {
  const [question] = questionsOf(sheetOf([{ questionType: 3 }]))
  // The mark is set before the body arrives with `isMark: false`, so `fillQuestion` must not copy
  // that field.
  question.isMark = true
  fillQuestion(question, { questionType: 3, isMark: false })
  setAnswer(question, [text])
  expect(answerListOf([question])).toEqual([{ btid: 1, stid: 0, groupList, isMark: 1 }])
})

it('shows a saved choice as submitted even before it has been judged, but not a choice that was only just ticked', () => {
  // Neither question is judged. They differ in `isSaved`, which `questionsOf` sets from the saved
  // answer and `setAnswer` leaves alone.
  const saved = resumed(1, ['A'], oneGroup)
  const ticked = resumed(1, [], oneGroup)
  setAnswer(ticked, ['A'])
  expect([saved, ticked].map(verdictOf)).toEqual(['written', 'open'])
})

// Answers are compared group by group, so D and A do not match A and D. Without a right answer
// `result` stays `undefined`, and the look depends on whether there is an answer.
it.each([
  ['every group is right', resumed(0, ['A', 'D'], twoGroups), 'right'],
  ['the right letters in the wrong groups', resumed(0, ['D', 'A'], twoGroups), 'wrong'],
  ['one group without an answer', resumed(0, ['A'], twoGroups), 'wrong'],
  ['a part of the right letters', resumed(1, ['A'], oneGroup), 'wrong'],
  ['no answer if the right one is not known', resumed(0, [], twoLetterGroups), 'open'],
  ['an answer if the right one is not known', resumed(0, ['A'], {}), 'written'],
  ['the blanks of a question from an own bank', resumed(5, ['甲 @#@乙'], blanks, true), 'right'],
  ['a tag, which own banks store as text', resumed(3, ['<br>'], { answer: { strAnswerList: ['＜br>'] } }, true), 'right'],
  ['the blanks of a question from the service', resumed(5, ['甲乙'], blanks), 'written'],
])('judges %s', (_, question, look) => {
  judge(question)
  expect(verdictOf(question)).toBe(look)
})

// The last answer counts, not the first gap: after 1 and 2 comes 3, although 0 is open. After 3
// the next index would be 4, so it is limited to the last question.
it.each([[[], 0], [[1, 2], 3], [[3], 3]])('if the questions %j of four are answered, continues at question %i', (answered: number[], place) => {
  const stubs = [0, 1, 2, 3].map(at => ({ myAnswer: answered.includes(at) ? ['A'] : [] }))
  expect(resumePlace(questionsOf(sheetOf(stubs.slice(0, 2), stubs.slice(2))))).toBe(place)
})
