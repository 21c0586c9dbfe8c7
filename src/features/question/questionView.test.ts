/*
 * Tests how question records of different shapes become one `QuestionView`, and how `markOf` rates
 * an option from the chosen and the right letters. Apart from the debug log nothing is mocked, so
 * a record passes through its own reader and then the shared `questionView`. The option groups
 * matter twice there: they are shown, and they decide whether the letters of an answer are joined.
 */
import { describe, expect, it, vi } from 'vitest'
import { QuestionType } from '@/api/question'
import { log } from '@/shell/log'
import {
  draftQuestion, listedQuestion, markOf, ownQuestion, paperQuestion, searchedQuestion, sequenceQuestion, storedQuestion,
} from './questionView'

const PULSE = '成人在安静状态下，正常的脉率为每分钟（ ）。'
const option = { A: '60～100次', B: '40～60次' }
const stem = { type: '0', content: PULSE, isParse: true, option }
const pulse = { type: 0, typeName: '单选题', stem: PULSE, groups: [[{ letter: 'A', text: '60～100次' }, { letter: 'B', text: '40～60次' }]], hasTexts: true }
const explained = { analysis: '正常脉率为60～100次/分。', points: ['生命体征'], material: '<p>病例</p>' }
const body = { questionType: QuestionType.single, lorenameList: ['生命体征'], materialContext: '<p>病例</p>' }
const answer = { strAnswerList: ['A'] }

// The collected question has a null stem, so its type becomes NaN, and only the title and the lack
// of options are expected. The search record has no `isParse`, so its title goes before the
// content; its options are still read, because `searchedQuestion` then sets `isParse` to true.
it.each([
  ['a paper', paperQuestion({ ...body, stem, answer, myAnswer: ['B'], analysis: explained.analysis }),
    { ...pulse, ...explained, answers: ['A'], myAnswers: ['B'] }],
  ['a review', paperQuestion({ questionType: QuestionType.single, stem, answer, myAnswer: ['B'], loreList: [{ loname: '生命体征' }] }),
    { ...pulse, points: ['生命体征'], answers: ['A'], myAnswers: ['B'] }],
  ['the sequential practice', sequenceQuestion({ ...body, questionContent: JSON.stringify(stem), answerContent: JSON.stringify(answer), answerAnalysis: explained.analysis, userAnswer: 'B' }),
    { ...pulse, ...explained, answers: ['A'], myAnswers: ['B'] }],
  ['the wrong-question book', storedQuestion({ ...body, stem, answer, answerAnalysis: explained.analysis, textAnswer: 'B' }),
    { ...pulse, ...explained, answers: ['A'], myAnswers: ['B'] }],
  ['a list of wrong questions', listedQuestion({ title: PULSE, stem: { type: '0', isParse: true, option } }), pulse],
  ['a list of collected questions', listedQuestion({ collectTitle: PULSE, stem: null }), { stem: PULSE, groups: [] }],
  ['the search', searchedQuestion({ stem: { type: '0', title: '（2024年真题）', content: PULSE, option } }), { ...pulse, stem: `<p>（2024年真题）</p>${PULSE}` }],
  ['the user\'s own bank', ownQuestion({ content: JSON.stringify(stem), answerContent: JSON.stringify(answer), answerAnalysis: explained.analysis }),
    { ...pulse, answers: ['A'], analysis: explained.analysis }],
  ['a pasted text', draftQuestion({ title: PULSE, questionType: QuestionType.single, option, strAnswerList: ['A'], jiexiText: explained.analysis }),
    { ...pulse, answers: ['A'], analysis: explained.analysis }],
])('reads a question from %s', (_, view, expected) => {
  // Fields that a row does not list are ignored, but a listed array has to match in full, so an
  // extra answer fails.
  expect(view).toMatchObject(expected)
})

const letters = (question: Parameters<typeof paperQuestion>[0]) =>
  paperQuestion(question).groups.map(group => group.map(({ letter }) => letter).join(''))

describe('options', () => {
  // `isParse` decides whether options come from the stem or are counted off as letters. In "4,,3"
  // the empty entry is dropped, which leaves groups of four and three letters. A written type
  // returns no groups before its number is read.
  it.each([
    ['have texts', { questionType: QuestionType.multiple, stem: { isParse: true, option } }, ['AB']],
    ['are in groups, even if there are also single options', { questionType: QuestionType.single, stem: { isParse: true, option, groupOption: [option, { A: '甲', B: '乙', C: '丙' }] } }, ['AB', 'ABC']],
    ['are only letters if a picture shows them', { questionType: QuestionType.single, stem: { isParse: false }, optionNum: '4,,3' }, ['ABCD', 'ABC']],
    ['are only letters in a review, which names their number differently', { questionType: QuestionType.single, stem: { isParse: false }, optionsNum: '4' }, ['ABCD']],
    ['of a judgement are Y and N, also without texts', { questionType: QuestionType.judgement, stem: { isParse: false }, optionNum: '2' }, ['YN']],
    ['are missing if the answer is written', { questionType: QuestionType.fillIn, stem: { isParse: true, option: {} }, optionNum: '2' }, []],
    ['are missing if the stem is missing', { questionType: QuestionType.single, stem: undefined }, []],
  ])('%s', (_, question, groups) => {
    expect(letters(question)).toEqual(groups)
  })

  // The group keeps A and B; only `hasTexts` turns false, because texts are trimmed first.
  it('count as options without texts if every text is blank', () => {
    expect(paperQuestion({ questionType: QuestionType.single, stem: { isParse: true, option: { A: ' ', B: '' } } }).hasTexts).toBe(false)
  })
})

describe('answers', () => {
  const groupOption = [option, { A: '甲', B: '乙', C: '丙' }]

  it('have the letters of each group in one text', () => {
    const one = paperQuestion({ questionType: QuestionType.multiple, stem, answer: { strAnswerList: ['A', 'C'] }, myAnswer: ['A', 'C'] })
    expect(one).toMatchObject({ answers: ['AC'], myAnswers: ['AC'] })

    // With two groups, `byGroup` must join nothing: the right letters are joined inside their own
    // group, and the user's texts already have one entry per group.
    const two = { questionType: QuestionType.multiple, stem: { isParse: true, groupOption }, answer: { groupAnswerList: [['A'], ['B', 'C']] } }
    expect(paperQuestion({ ...two, myAnswer: ['A', 'BC'] })).toMatchObject({ answers: ['A', 'BC'], myAnswers: ['A', 'BC'] })
  })

  it('in a single text are divided among the groups', () => {
    const question = { questionType: QuestionType.multiple, questionContent: JSON.stringify({ isParse: true, groupOption }), userAnswer: 'A,BC' }
    expect(sequenceQuestion(question).myAnswers).toEqual(['A', 'BC'])
  })

  it('have a text for each blank', () => {
    const blanks = { questionType: QuestionType.fillIn, stem: { isParse: true }, answer: { strAnswerList: ['甲', '乙,丙'] } }
    // The separator at the end has to leave an empty second text, so that each text keeps the
    // position of its blank. A comma is part of a blank's text and divides nothing.
    expect(paperQuestion({ ...blanks, myAnswer: ['甲@#@'] })).toMatchObject({ answers: ['甲', '乙,丙'], myAnswers: ['甲', ''] })
    expect(sequenceQuestion({ questionType: QuestionType.fillIn, questionContent: '{}', userAnswer: '甲,乙@#@丙' }).myAnswers).toEqual(['甲,乙', '丙'])
  })
})

it('shows the readable parts of a question if its other texts are broken', () => {
  vi.spyOn(log, 'debug').mockReturnValue()
  // Neither the cut-off stem nor the bare letter is valid JSON, so `readJson` gives `undefined`
  // for both.
  const question = { questionType: QuestionType.single, questionContent: '{"content":', answerContent: 'A', answerAnalysis: '解析' }
  expect(sequenceQuestion(question)).toMatchObject({ stem: '', groups: [], answers: [], analysis: '解析' })
})

it.each([
  [{ title: '题干', content: '题干（ ）。' }, '题干（ ）。'],
  [{ title: '来源', content: '题干', isParse: true }, '题干'],
])('does not repeat the title of a found question: %o', (stem, shown) => {
  expect(searchedQuestion({ stem }).stem).toBe(shown)
})

// With "AB" chosen and "AC" right, C is right but not chosen, so it is "missed"; D is in neither
// text and gets no mark.
it.each([
  ['A', 'AB', 'AC', 'right'],
  ['B', 'AB', 'AC', 'wrong'],
  ['C', 'AB', 'AC', 'missed'],
  ['D', 'AB', 'AC', undefined],
  ['A', 'AB', '', 'chosen'],
])('marks option %s, if %s is chosen and "%s" is right, as %s', (letter, chosen, right, mark) => {
  expect(markOf(letter, chosen, right)).toBe(mark)
})

// The explanation contains the letter A. As the answer of a choice it would make `markOf` count
// option A as right, since that looks for the letter anywhere in the text.
it.each([
  [QuestionType.shortAnswer, ['选A的理由']],
  [QuestionType.single, []],
])('uses the explanation in place of a missing answer only if the answer is written: type %i', (questionType, answers) => {
  expect(paperQuestion({ questionType, answerAnalysis: '选A的理由' })).toMatchObject({ answers, analysis: '选A的理由' })
})
