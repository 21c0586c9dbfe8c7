import { TestMode, TestType } from '@/api/attempt'
import { brand } from '@/config/brand'
import { examAuthHelper } from '@/utils/bus/comm/examAuthHelper'
import type { TestOpening } from './openTest'
import { PageType } from './openTest'

/** The subject, knowledge point and number of questions from which the exercise of a lesson was made. */
interface LessonExercise {
  classId: number
  loId?: number
  questionCount: number
}

/** Whether a test of this type has new questions when the user repeats it. */
export const isRenewed = (testType: number) => brand.renewsLessonExercises && testType === TestType.lesson

export function renewedLesson(exercise: LessonExercise, testTitle?: string): TestOpening {
  const testType = TestType.lesson
  const wish = { ...exercise, from: testType, provinceCode: '', questionId: 0 }
  return {
    paper: dialog => examAuthHelper.createExercisePaper(wish, examAuthHelper.toSceneFrom(testType), dialog),
    query: { type: PageType.exercise, mode: TestMode.exam, testType, testTitle },
  }
}
