import { expect, it } from 'vitest'
import { Exam } from '@/api'
import { TestType } from '@/api/attempt'
import { questionsOf } from '../../content/pool'
import { useService } from '../../testService'
import { HAN, LI } from '../account/samples'
import { courseItem } from '../course/product'
import { findCourse } from '../course/rights'
import { grant } from '../purchase/rights'
import { papers } from './tables'

const SUBJECT = 1011
const POINTS = [...new Set(questionsOf(SUBJECT).map(({ pointId }) => pointId))]

const service = useService()

/** How many questions of the subject somebody gets to see who asks for all kinds of exercises. */
async function questionsFor({ userName }: typeof LI, from: number) {
  const ask = service.as(userName)
  const ids: number[] = []
  for (const loId of POINTS.slice(0, 8)) {
    const { model } = await ask(Exam.CREATE_EXERCISE_PAPER, { classId: SUBJECT, from, questionId: ids.at(-1), loId })
    ids.push(...service.rows(papers).find(({ id }) => id === model)!.questionIds)
  }
  return new Set(ids).size
}

it.each([
  ['at points, without the bank', LI, TestType.point, false],
  ['put together by the service, without the bank', LI, TestType.intelligent, false],
  ['at points, with the bank', HAN, TestType.point, true],
])('opens in exercises %s, no more than its sample or all', async (_, person, from, opensAll) => {
  expect(await questionsFor(person, from) > 5).toBe(opensAll)
})

it('opens none as wrong questions, which come from their book', async () => {
  const ask = { classId: SUBJECT, from: TestType.wrongQuestions }
  expect(await service.as(LI.userName)(Exam.CREATE_EXERCISE_PAPER, ask)).toMatchObject({ resultCode: 'PARAM_ERROR' })
})

it('lets who has a course of the subject practise after every lesson', async () => {
  grant(courseItem(findCourse(101101), 30), LI, service.db)
  expect(await questionsFor(LI, TestType.point)).toBeGreaterThan(5)
})
