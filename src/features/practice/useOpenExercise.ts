import { TestMode } from '@/api/attempt'
import type { Fields } from '@/api/endpoint'
import { PageType, useOpenTest } from '@/features/paper/openTest'
import { examAuthHelper } from '@/utils/bus/comm/examAuthHelper'
import { $cache } from '@/utils/cache/userCache'

/** The knowledge point or the question type of an exercise. Without both, the exercise is about the whole bank. */
interface Topic {
  loreId?: number
  questionType?: number
}

/** Opens a new exercise with the next questions of the chosen subject, or the user's unfinished test on the same topic. */
export function useOpenExercise() {
  const openTest = useOpenTest()

  return (testType: number, { loreId, questionType }: Topic, fields: Fields) => {
    const provinceCode = $cache.getProvince().code
    const request = { classId: 0, from: testType, provinceCode, loId: loreId, questionType, ...fields }
    return openTest({
      paper: dialog => examAuthHelper.createExercisePaper(request, examAuthHelper.toSceneFrom(testType), dialog),
      last: { lianxiType: testType, loreId, questionType, provinceCode },
      query: { type: PageType.exercise, mode: TestMode.answer, testType },
    })
  }
}
