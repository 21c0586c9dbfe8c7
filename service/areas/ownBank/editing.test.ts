/*
 * Checks what happens to answers already given when the owner of a bank edits the question behind
 * them. Each test builds its own bank through bankWith, gives answers in order, changes the
 * question and then reads the stored verdicts and the wrong-question book straight from the
 * tables. The order of the answers matters, because the book depends on the latest one.
 */
import { expect, it } from 'vitest'
import { Exam } from '@/api'
import { MODE_CODES, PaperSource, TestMode, TestType } from '@/api/attempt'
import type { DraftQuestion } from '@/api/question'
import { QuestionType } from '@/api/question'
import { useService } from '../../testService'
import { answers, wrongQuestions } from '../paper/tables'
import { ownQuestions } from './tables'

const service = useService()

const { single, multiple, judgement, shortAnswer } = QuestionType

const CHOICE: DraftQuestion = { title: '长度的单位是', questionType: single, option: { A: '米', B: '秒', C: '千克' }, strAnswerList: ['A'] }
const VERDICT: DraftQuestion = { title: '秒是长度的单位', questionType: judgement, option: { Y: '对', N: '错' }, strAnswerList: ['Y'] }

/** A bank of Li's with one question, and the ways to answer and to change the question. */
async function bankWith(question: DraftQuestion) {
  const li = service.as('lixiaolei')
  const id = (await li(Exam.SAVE_AND_PARSE_USER_TIKU_BY_FILE, { tikuName: '单位', introduction: '' })).model!
  await li(Exam.SAVE_USER_TIKU_BY_ASK, { id, askList: [question] })
  // Saving returns only the number of questions, so the id comes from the newest row; this must
  // run before another question is stored.
  const { id: stid } = service.rows(ownQuestions).at(-1)!
  const own = { tikuType: 'person' as const, questionCount: 10 }

  return {
    li,
    id,
    /** Each answer belongs to another kind of practice, because a repeated answer in the same kind is not stored. */
    async give(...given: string[]) {
      for (const [at, text] of given.entries()) {
        await li(Exam.FINISH_QUESTION, { ...own, tclassId: id, stid, groupList: [[text]], questionType: at ? question.questionType : undefined })
      }
    },
    // Changes are laid over the original question, not over its last edited state. A test that
    // edits twice must therefore repeat the options it wants to keep.
    change: (changes: Partial<DraftQuestion>) => li(Exam.SAVE_USER_TIKU_BY_ASK, { id, askList: [{ ...question, ...changes, id: stid }] }),
    async leaveOpen() {
      // Starts an exercise in exam mode and hands it in without a single answer, so that the
      // latest attempt at the question is an open one.
      const paperId = Number((await li(Exam.CREATE_EXERCISE_PAPER, { ...own, classId: id, from: TestType.intelligent })).model)
      const { model } = await li(Exam.SIMPLE_CONTENT, { isTest: 1, paperId, type: PaperSource.exercise, mode: MODE_CODES[TestMode.exam] })
      await li(Exam.FINISH, { testId: model!.recid, realTime: 1, errorFlag: 1, answerList: [] })
    },
    verdicts: () => service.rows(answers).filter(({ tclassId }) => tclassId === id).map(({ isRight }) => isRight),
    isInBook: () => service.rows(wrongQuestions).some(({ tclassId }) => tclassId === id),
  }
}

// Each row holds the question, the answers given, the edit, and the verdicts expected in the order
// of the answers. An answer follows the text of its option first: A meant 米, which moves to B, so
// A stays right. If that text is gone, it keeps its letter, as B does when 秒 becomes 分米. Where the
// options disappear altogether, the old verdicts stay, although the new right text "B" looks like
// a given letter.
it.each<[string, DraftQuestion, string[], Partial<DraftQuestion>, (boolean | null)[]]>([
  ['another right option', CHOICE, ['A', 'B'], { strAnswerList: ['B'] }, [false, true]],
  ['a right option where none was known', { ...CHOICE, strAnswerList: [] }, ['A', 'B'], { strAnswerList: ['A'] }, [true, false]],
  ['another right option and a new text for one that was not chosen', CHOICE, ['A', 'B'], { strAnswerList: ['B'], option: { A: '米', B: '秒', C: '克' } }, [false, true]],
  ['several right options', CHOICE, ['A', 'B'], { questionType: multiple, strAnswerList: ['A', 'B'] }, [false, false]],
  ['the other verdict, in other words', VERDICT, ['Y', 'N'], { strAnswerList: ['N'], option: { Y: '正确', N: '错误' } }, [false, true]],
  ['another right text', { title: '长度的单位', questionType: shortAnswer, strAnswerList: ['秒'] }, ['秒', '米'], { strAnswerList: ['米。'] }, [false, true]],
  ['the same right option under another letter', CHOICE, ['A', 'B'], { strAnswerList: ['B'], option: { A: '分', B: '米', C: '秒' } }, [true, false]],
  ['a new text for the chosen option, which is now right', CHOICE, ['A', 'B'], { strAnswerList: ['B'], option: { A: '米', B: '分米', C: '千克' } }, [false, true]],
  ['a right text in place of the options', CHOICE, ['A', 'B'], { questionType: shortAnswer, option: undefined, strAnswerList: ['B'] }, [true, false]],
])('marks old answers by what they meant when a question gets %s', async (_, question, given, changes, expected) => {
  const { give, change, verdicts, isInBook } = await bankWith(question)
  await give(...given)
  await change(changes)
  await change(changes) // the second time, nothing is new
  expect(verdicts()).toEqual(expected)
  // The last verdict alone decides about the book: after [false, true] the question is out of it,
  // after [true, false] it is in it.
  expect(isInBook()).toBe(!expected.at(-1))
})

it('lets old answers follow their options, and keeps the verdict on a removed option', async () => {
  const { give, change, verdicts, isInBook } = await bankWith(CHOICE)
  await give('A', 'C', 'B')
  // The given A, C and B meant 米, 千克 and 秒. Now 米 is B and right, 秒 is A, and C keeps its letter
  // with the new text 克.
  await change({ option: { A: '秒', B: '米', C: '克' }, strAnswerList: ['B'] })
  expect(verdicts()).toEqual([true, false, false])
  // 秒 has no option any more, so the third answer keeps its wrong verdict from here on, while 克
  // moves from C to B.
  await change({ option: { A: '米', B: '克' }, strAnswerList: ['A'] })
  expect(verdicts()).toEqual([true, false, false])
  // Only the second answer, now B, turns right; the latest one is still wrong, so the question is
  // in the book.
  await change({ option: { A: '米', B: '克' }, strAnswerList: ['B'] })
  expect([verdicts(), isInBook()]).toEqual([[false, true, false], true])
})

it('changes the wrong-question book only with the verdict on the latest answer', async () => {
  const { li, id, give, change, leaveOpen, isInBook } = await bankWith(CHOICE)
  await give('A', 'B')
  await change({ strAnswerList: ['B'] })
  expect(isInBook()).toBe(false)
  await change({ strAnswerList: ['A'] })
  expect(isInBook()).toBe(true)

  await li(Exam.REMOVE_MY_ERROR, { tclassId: id, ids: service.rows(wrongQuestions).map(entry => entry.id) })
  // The latest answer B was wrong and stays wrong, so the edit must not bring back an entry that
  // the user has removed.
  await change({ strAnswerList: ['C'] })
  expect(isInBook()).toBe(false)

  await leaveOpen()
  // B becomes right here, but it is older than the attempt left open, so it must not clear the
  // book.
  await change({ strAnswerList: ['B'] })
  expect(isInBook()).toBe(true)
})

it('counts an answer under the new type of its question', async () => {
  const { li, id, give, change } = await bankWith(CHOICE)
  await give('A', 'B')
  // The right answer is still A, so the later answer B is the one error, and it must have moved
  // from the old type to the new one.
  await change({ questionType: multiple })
  const { model } = await li(Exam.TEST_QUESTION_STATIS, { tclassId: id, tikuType: 'person', type: TestType.questionType })
  expect(model!.testData).toMatchObject({ [single]: { count: 0 }, [multiple]: { count: 1, errorCount: 1 } })
})
