/*
 * Checks practice without a paper: storing answers, finding the place to continue, the access to
 * questions and the set of wrong questions. The tests send requests as sample users and read the
 * outcome from later replies or from the tables. Most work on the first questions of bank 1011,
 * whose order matters, because places are compared by their position in it. Han has access to that
 * bank and lixiaolei has bought nothing, which the permission tests rely on.
 */
import { expect, it } from 'vitest'
import { Exam } from '@/api'
import { PaperSource, TestType } from '@/api/attempt'
import { Category } from '@/api/practice'
import { isWritten } from '@/api/question'
import type { SetAnswer, SetQuery } from '@/api/sequence'
import { pointPath, questionById, questionsOf } from '../../content/pool'
import type { Question } from '../../content/types'
import { useService } from '../../testService'
import { HAN, WANG } from '../account/samples'
import { bankLine } from '../bank/product'
import { ownQuestionsOf } from '../paper/questions'
import { sampleEntry } from '../paper/samples'
import { answers, papers, tests } from '../paper/tables'
import { sampleOrder } from '../purchase/samples'
import { rights } from '../purchase/tables'

const service = useService()

const SUBJECT: SetQuery = { tclassId: 1011, tikuType: 'system', provinceCode: 'quanguo2' }
const OWN: SetQuery = { tclassId: 501, tikuType: 'person' }
const bank = questionsOf(1011)
const [first, second, third] = bank
/**
 * The second point on the path to the first question. The access tests need it to be free and to
 * contain that question.
 */
const freePoint = pointPath(first.pointId)[1].id

const han = () => service.as('hanmeimei')
/**
 * The set decides under which kind of practice the answer is stored, so the same question can be
 * answered separately in several sets.
 */
const answerTo = (question: Question, isRight: boolean, set = SUBJECT): SetAnswer =>
  ({ ...set, stid: question.id, groupList: sampleEntry(question, isRight).groupList })
const progress = async (type = 10) => (await han()(Exam.TEST_QUESTION_STATIS, { ...SUBJECT, type })).model!.testData!

it('counts a repeated answer once, and continues where the user has left', async () => {
  const before = service.rows(answers).length
  for (const given of [answerTo(first, true), answerTo(second, false), answerTo(second, false)]) await han()(Exam.FINISH_QUESTION, given)
  // Three answers give two rows, because the third repeats the second one and is recognised as
  // sent again.
  expect(service.rows(answers).length - before).toBe(2)
  expect(await progress()).toEqual({ count: 2, errorCount: 1, questionId: second.id })

  // Moves the place without an answer. The kept place also wins if it has the same millisecond as
  // the last answer, since only a newer answer overrides it.
  await han()(Exam.NEXT_QUESTION, { ...SUBJECT, stid: third.id })
  expect(await progress()).toMatchObject({ questionId: third.id })
  // Another kind of practice has its own figures and sees none of these answers.
  expect(await progress(110)).toEqual({ count: 0, errorCount: 0 })

  // Both the answers and the kept place must go; otherwise a questionId would remain in the reply.
  await han()(Exam.CLEAR_SEQUENCE_TEST, { ...SUBJECT, testType: TestType.sequence })
  expect(await progress()).toEqual({ count: 0, errorCount: 0 })
})

it('continues after the furthest question of the newest paper, also after the user has repeated a paper or deleted a record', async () => {
  const ask = await han()
  // The number of questions to skip. The request names the last question before the paper, so 20
  // sends the id at index 19, while 0 sends none and starts at the beginning.
  const makePaper = async (from: number, questionCount: number) =>
    Number((await ask(Exam.CREATE_EXERCISE_PAPER, { classId: 1011, from: 10, questionCount, questionId: bank[from - 1]?.id })).model)

  /** Answers some questions of a paper. Returns how far the user has come in the bank. */
  async function handIn(paperId: number, from: number, to: number) {
    const { model: sheet } = await ask(Exam.SIMPLE_CONTENT, { isTest: 1, paperId, type: PaperSource.exercise, mode: 'bt' })
    await ask(Exam.FINISH, { testId: sheet!.recid, realTime: 1, answerList: bank.slice(from, to).map(question => sampleEntry(question)) })
    const { questionId } = await progress()
    // The position counts from 1, so it equals the number of questions passed; 0 would mean that
    // there is no place.
    return bank.findIndex(({ id }) => id === questionId) + 1
  }

  const old = await makePaper(0, 20) // its questions are sorted by type
  expect(await handIn(old, 0, 20)).toBe(20)
  expect(await progress()).toMatchObject({ count: 20 })
  await handIn(await makePaper(20, 5), 20, 25)
  await ask(Exam.DELETE_TEST_REC, { tclassId: 1011, pks: [service.rows(tests).at(-1)!.id] })
  // Deleting the record of the second paper does not take back the progress to 25. The repeated
  // answers count as old as their paper and so do not move the place back to 20.
  expect(await handIn(old, 0, 20)).toBe(25)

  const newest = await makePaper(25, 5)
  expect(await handIn(newest, 25, 30)).toBe(30)
  // All answers of this paper share the paper's time, so the highest question id among them
  // decides. Answering only question 26 again leaves the place at 30.
  expect(await handIn(newest, 25, 26)).toBe(30)

  expect(await handIn(await makePaper(0, 5), 0, 5)).toBe(5) // the user begins the bank again
  // Questions 1 to 5 keep the time of the newer paper, while 6 to 20 have only that of the old
  // one, so the place stays at 5.
  expect(await handIn(old, 0, 20)).toBe(5)
})

it('adds the writer\'s verdict to an answer that had none', async () => {
  const written = bank.find(({ type }) => isWritten(type))!
  const states = async () => (await han()(Exam.SEQUENCE_USER_TEST_CARD, { ...SUBJECT, type: 10 })).model
  await han()(Exam.FINISH_QUESTION, answerTo(written, false))
  // A written answer without a verdict has the state 2, neither right nor wrong.
  expect(await states()).toEqual({ [written.id]: 2 })

  await han()(Exam.FINISH_QUESTION, { ...answerTo(written, false), submitError: 1 })
  // The answer is the same, but it now brings a verdict, so it replaces the open row instead of
  // being dropped as a repetition.
  expect(await states()).toEqual({ [written.id]: 1 })
})

// A free point or an own bank lifts the purchase check, but the questions are still filtered by
// the set. A request with a foreign question therefore succeeds and simply returns no body for it.
it.each<[string, SetQuery, Question, string, boolean]>([
  ['the bank', SUBJECT, first, 'PERMISSION_ERROR', false],
  ['a free point', { ...SUBJECT, loreId: freePoint }, first, 'SUCCESS', true],
  ['another question, sent with the id of a free point', { ...SUBJECT, loreId: freePoint }, bank.at(-1)!, 'SUCCESS', false],
  ['a question of the bank, sent as one of an own bank', { ...SUBJECT, tikuType: 'person' }, first, 'SUCCESS', false],
  ['the own bank of another user', OWN, { ...first, id: 5001 }, 'SUCCESS', false],
])('answers a user who has bought nothing and asks for %s', async (_, set, { id }, code, isGiven) => {
  const { resultCode, model } = await service.as('lixiaolei')(Exam.SEQUENCE_TEST_BY_QUESTION_IDS, { ...set, questionIds: [id], limit: 1 })
  expect([resultCode, !!model?.[id]]).toEqual([code, isGiven])
})

it.each([
  ['stores an answer that arrives after the bank has expired', 'hanmeimei', 'SUCCESS'],
  ['refuses an answer from a user who has never had the bank', 'lixiaolei', 'PERMISSION_ERROR'],
])('%s', async (_, userName, code) => {
  // Ends all rights a millisecond ago. Han's bank is then within the 30 days in which late answers
  // are accepted, while the other user has no right that could have expired.
  service.db.update(rights).set({ until: Date.now() - 1 }).run()
  expect((await service.as(userName)(Exam.FINISH_QUESTION, answerTo(first, false))).resultCode).toBe(code)
})

it('returns an answer with all its groups', async () => {
  const twoGroups = questionById(10121201)!
  const asked = { ...SUBJECT, tclassId: 1012 }
  // The question belongs to another subject, so Han needs the bank of 1012 before answering it.
  sampleOrder('TK1', bankLine(1012), HAN, service.db)
  await han()(Exam.FINISH_QUESTION, { ...asked, stid: twoGroups.id, groupList: [[], ['C']] })
  const { model } = await han()(Exam.SEQUENCE_TEST_BY_QUESTION_IDS, { ...asked, questionIds: [twoGroups.id], limit: 1 })
  // The empty first group must survive as an empty place before the comma; otherwise C would
  // appear to answer the first group.
  expect(model![twoGroups.id]).toMatchObject({ userAnswer: ',C', isError: 1 })
})

it('offers the wrong questions of an own bank as a set and as a paper of any size, until the rule removes them', async () => {
  const wang = service.as('wangfang')
  const [question] = ownQuestionsOf({ bankId: 501 }, WANG, service.db)
  const wrongSet = { ...OWN, isError: 1 as const }
  const wrongIds = async () => (await wang(Exam.SEQUENCE_TEST_CARD, { ...wrongSet, testType: 6 })).model!.datas!.map(row => row.questionId)

  await wang(Exam.FINISH_QUESTION, answerTo(question, false, OWN))
  const request = { classId: 501, tikuType: 'person', from: 4, questionCount: 100, testType: Category.wrong }
  const { model: paperId } = await wang(Exam.CREATE_EXERCISE_PAPER, request)
  expect(await wrongIds()).toContain(question.id)
  // Only the paper's ids are sorted, so this also expects the card to list its questions in
  // ascending order.
  expect(service.rows(papers).find(({ id }) => id === paperId)!.questionIds.toSorted()).toEqual(await wrongIds())

  await wang(Exam.UPDATGE_ERROR_CONFIG, { rule: 1 })
  // With rule 1 a single right answer in the wrong-question set removes the question.
  await wang(Exam.FINISH_QUESTION, answerTo(question, true, wrongSet))
  expect(await wrongIds()).not.toContain(question.id)

  // In the first practice this answer would equal the stored one and be skipped as a repetition.
  // The question type makes it another kind of practice, so it is logged.
  await wang(Exam.FINISH_QUESTION, answerTo(question, false, { ...OWN, questionType: question.type })) // wrong again, in another practice
  expect(await wrongIds()).toContain(question.id)
  // The same right answer was given in this set before. It counts again because answers in the
  // wrong-question set are not compared with earlier ones.
  await wang(Exam.FINISH_QUESTION, answerTo(question, true, wrongSet))
  expect(await wrongIds()).not.toContain(question.id)
})
