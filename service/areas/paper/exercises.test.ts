/*
 * Requests exercises through the endpoint as different users and reads the stored papers back, so
 * the checks cover both the result code and the questions chosen. Two helpers do the work: one
 * makes a single request, the other walks through the points of a subject and collects what a user
 * can reach. The cases compare users without the bank, a user who has it, an own bank whose
 * questions are all done, and a course owner.
 */
import { expect, it } from 'vitest'
import { Exam } from '@/api'
import { TestType, withPremium } from '@/api/attempt'
import type { Fields } from '@/api/endpoint'
import { Category } from '@/api/practice'
import { QuestionType } from '@/api/question'
import { questionById, questionsOf } from '../../content/pool'
import type { Question } from '../../content/types'
import { useService } from '../../testService'
import { HAN, LI, WANG } from '../account/samples'
import { courseItem } from '../course/product'
import { findCourse } from '../course/rights'
import { grant } from '../purchase/rights'
import { logAnswer } from './log'
import { ownQuestionsOf } from './questions'
import { papers } from './tables'

const SUBJECT = 1011
/**
 * A set keeps the order of first appearance, so the first entry is the point of the bank's first
 * question. The cases below need the last entry to be a point without any free question.
 */
const POINTS = [...new Set(questionsOf(SUBJECT).map(({ pointId }) => pointId))]

const service = useService()

/** Requests an exercise. Returns the result code and the questions. */
async function exercise({ userName }: typeof LI, wish: Fields) {
  // `wish` is spread last, so it can replace the subject with an own bank. If no stored paper has
  // the returned id, the list of questions is empty.
  const { resultCode, model } = await service.as(userName)(Exam.CREATE_EXERCISE_PAPER, { classId: SUBJECT, ...wish })
  const ids = service.rows(papers).find(({ id }) => id === model)?.questionIds ?? []
  return { resultCode, questions: ids.map(id => questionById(id)!) }
}

/** All questions that a person gets by requesting an exercise at each knowledge point of the subject. */
async function questionsFor(person: typeof LI, from: number = TestType.point) {
  const ids: number[] = []
  // Each request passes on the last id collected so far. If no question at the next point has a
  // higher id, the service starts that point from its beginning.
  for (const loId of POINTS) ids.push(...(await exercise(person, { from, loId, questionId: ids.at(-1) })).questions.map(({ id }) => id))
  return [...new Set(ids)].sort()
}

// The second case shuffles before it takes five questions, so the two lists are only sure to match
// while no point has more than five open ones.
it.each([
  ['at points', TestType.point],
  ['put together by the service', TestType.intelligent],
])('gives everybody without the bank the same few questions in exercises %s', async (_, from) => {
  const samples = await questionsFor(LI, from)
  expect(samples.length).toBeLessThan(questionsOf(SUBJECT).length / 2)
  expect(await questionsFor(WANG, from)).toEqual(samples)
})

it.each<[string, Fields, (question: Question) => unknown]>([
  ['a type', { from: TestType.questionType, questionType: QuestionType.fillIn }, ({ type }) => type === QuestionType.fillIn],
  ['a type by rule', { from: TestType.intelligent, questionType: QuestionType.judgement }, ({ type }) => type === QuestionType.judgement],
  ['the premium set', { from: withPremium(TestType.sequence, true) }, ({ isPremium }) => isPremium],
  ['a free point', { from: TestType.point, loId: POINTS[0] }, ({ pointId }) => pointId === POINTS[0]],
])('gives a user without the bank who chooses %s only such questions, as often as the user likes', async (_, wish, isChosen) => {
  const { questions } = await exercise(LI, wish)
  expect(questions.length).toBeGreaterThan(0)
  expect(questions.every(isChosen)).toBe(true)

  // The service wraps round after the last question, so this second request still finds some even
  // if the first one reached the end.
  const next = await exercise(LI, { ...wish, questionId: questions.at(-1)!.id })
  expect(next.questions.length).toBeGreaterThan(0)
  expect(next.questions.every(isChosen)).toBe(true)
})

// The service looks at the bank's own matches first: if there are some but none is open, it checks
// the bank right; if there are none, it goes straight on to the refusal for an empty exercise.
it.each([
  ['offers the bank if it has such questions', { loId: POINTS.at(-1) }, 'PERMISSION_ERROR'],
  ['says that there are no questions if the bank has none either', { loId: POINTS[0], questionType: QuestionType.indefinite }, 'NO_QUESTIONS'],
])('opens no exercise without a free question, and %s', async (_, wish, code) => {
  expect((await exercise(LI, { from: TestType.point, ...wish })).resultCode).toBe(code)
})

it('gives a user with the bank other questions at each point, and continues after the last one', async () => {
  expect((await questionsFor(HAN)).length).toBeGreaterThan(questionsOf(SUBJECT).length / 2)

  // `last` is the first question of the bank, in the role of the one practised last, so the next
  // exercise must open with the second.
  const [last, following] = questionsOf(SUBJECT)
  const next = await exercise(HAN, { from: TestType.sequence, questionId: last.id })
  expect(next.questions[0]).toBe(following)
})

it('gives all questions of an own bank again when none is open, but no others than the user has chosen', async () => {
  const bankId = 501
  const own = { classId: bankId, tikuType: 'person' }
  const publicType = { questionType: QuestionType.fillIn }
  // Done questions are looked up by kind of practice, so the answers must be logged under the same
  // type that the requests below send as `from`.
  const testType = TestType.intelligent
  for (const question of [...ownQuestionsOf({ bankId }, WANG, service.db), ...questionsOf(SUBJECT, { type: publicType.questionType })]) {
    // The verdict is passed in, so every answer counts as right without being marked and none
    // enters the wrong-question book.
    logAnswer({ question, answer: question.answers, testType, verdict: { isRight: true, score: 1 } }, WANG, service.db)
  }
  // Here `testType` in the wish is the category, while `from` carries the kind of practice.
  const codeOf = async (wish: Fields) => (await exercise(WANG, { ...wish, from: testType })).resultCode
  expect(await codeOf({ ...own, testType: Category.open })).toBe('SUCCESS')
  expect(await codeOf({ ...own, testType: Category.wrong })).toBe('NO_QUESTIONS')
  expect(await codeOf({ ...publicType, testType: Category.open })).toBe('NO_QUESTIONS')
})

// This is refused before the bank right is looked at, so the code is not the one for a missing
// permission.
it('refuses an exercise of wrong questions, which come only from their book', async () => {
  expect(await exercise(LI, { from: TestType.wrongQuestions })).toMatchObject({ resultCode: 'PARAM_ERROR' })
})

// The first refusal shows that the last lesson's point has no free question, so only the course
// right can explain the later success.
it('lets the owner of a course practise after each lesson', async () => {
  const course = findCourse(101101)
  const afterLast = async () => (await exercise(LI, { from: TestType.lesson, loId: course.lessons.at(-1)!.pointId })).resultCode
  expect(await afterLast()).toBe('PERMISSION_ERROR')
  grant(courseItem(course, 30), LI, service.db)
  expect(await afterLast()).toBe('SUCCESS')
})
