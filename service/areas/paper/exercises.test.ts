import { expect, it } from 'vitest'
import { Exam } from '@/api'
import { TestType } from '@/api/attempt'
import { questionsOf } from '../../content/pool'
import { useService } from '../../testService'
import { HAN, LI, WANG } from '../account/samples'
import { courseItem } from '../course/product'
import { findCourse } from '../course/rights'
import { grant } from '../purchase/rights'
import { papers } from './tables'

const SUBJECT = 1011
const POINTS = [...new Set(questionsOf(SUBJECT).map(({ pointId }) => pointId))]

const service = useService()

/** The questions of the subject that somebody gets to see who asks for an exercise at each point. */
async function questionsFor({ userName }: typeof LI, from: number = TestType.point) {
  const ask = service.as(userName)
  const ids: number[] = []
  for (const loId of POINTS) {
    const { model } = await ask(Exam.CREATE_EXERCISE_PAPER, { classId: SUBJECT, from, questionId: ids.at(-1), loId })
    ids.push(...service.rows(papers).find(({ id }) => id === model)!.questionIds)
  }
  return [...new Set(ids)].sort()
}

it.each([
  ['at points', TestType.point],
  ['put together by the service', TestType.intelligent],
])('gives everybody without the bank the same few questions in exercises %s', async (_, from) => {
  const samples = await questionsFor(LI, from)
  expect(samples.length).toBeLessThan(questionsOf(SUBJECT).length / 2)
  expect(await questionsFor(WANG, from)).toEqual(samples)
})

it('gives who has the bank other questions at each point', async () => {
  expect((await questionsFor(HAN)).length).toBeGreaterThan(questionsOf(SUBJECT).length / 2)
})

it('opens none as wrong questions, which come from their book', async () => {
  const ask = { classId: SUBJECT, from: TestType.wrongQuestions }
  expect(await service.as(LI.userName)(Exam.CREATE_EXERCISE_PAPER, ask)).toMatchObject({ resultCode: 'PARAM_ERROR' })
})

it('lets who has a course of the subject practise after every lesson', async () => {
  grant(courseItem(findCourse(101101), 30), LI, service.db)
  expect((await questionsFor(LI)).length).toBeGreaterThan(questionsOf(SUBJECT).length / 2)
})
