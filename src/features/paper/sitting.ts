import type { AttemptQuery } from '@/api/attempt'
import { MODE_CODES, PaperSource, TestMode, TestType } from '@/api/attempt'
import { brand } from '@/config/brand'
import { bankKind } from '@/features/question/questionTools'
import type { Query } from '@/shell/address'
import { toSceneFrom } from '@/utils/bus/comm/testTypes'
import { $cache } from '@/utils/cache/userCache'

/** The source of the paper for each `type` in the address, and the test mode if the address names none. */
const PAGE_TYPES: Record<string, [PaperSource, TestMode]> = {
  '': [PaperSource.stored, TestMode.answer],
  '1': [PaperSource.stored, TestMode.exam],
  '2': [PaperSource.stored, TestMode.exam],
  '4': [PaperSource.exercise, TestMode.exam],
  '5': [PaperSource.periodic, TestMode.answer],
  '6': [PaperSource.exercise, TestMode.exam],
  '22': [PaperSource.stored, TestMode.exam],
}

const CHALLENGING: number[] = [TestType.mock, TestType.past, TestType.intelligent]

/** Reads from the address of a test page which paper the user takes, and how. */
export function sittingOf(query: Query) {
  const number = (name: string) => Number(query[name]) || 0
  const [source, usualMode] = PAGE_TYPES[query.type ?? ''] ?? [PaperSource.exercise, TestMode.answer]
  const mode = Object.values(TestMode).find(known => known === number('mode')) ?? usualMode
  const testType = number('testType')
  const isOwn = number('tikuType') === 1
  return {
    paperId: number('id'),
    testId: number('testId'),
    pClassId: number('pClassId'),
    source,
    mode,
    testType,
    isOwn,
    newProvinceCode: query.newProvinceCode ?? '',
    pageSource: query.pageSource ?? '',
    testTitle: query.testTitle ?? '',
    scene: toSceneFrom(testType, mode),
    offersErrorSet: testType !== TestType.wrongQuestions && !isOwn,
    challenges: brand.offersTestAfterReciting && CHALLENGING.includes(testType),
  }
}

export type Sitting = ReturnType<typeof sittingOf>

export function attemptQuery({ paperId, source, mode, testId, isOwn, pClassId, pageSource, newProvinceCode }: Sitting): AttemptQuery {
  const { code } = $cache.getProvince()
  const chosenSubject = pageSource === 'my' ? undefined : $cache.getExamClass()?.tid
  return {
    paperId,
    type: source,
    mode: MODE_CODES[mode],
    isTest: 1,
    ...isOwn ? bankKind(isOwn) : { provinceCode: code, newProvinceCode: newProvinceCode || code },
    tclassId: pClassId || chosenSubject,
    testId: testId || undefined,
  }
}

/** Whether users who leave the test can continue it later. An attempt that was saved once can always be saved again. */
export function canContinueLater({ isOwn, source, mode, testType, testId, pageSource }: Sitting): boolean {
  if (testId) return true
  if (isOwn) return false
  if (source === PaperSource.exercise && brand.resumesExercises) return true
  if (mode !== TestMode.exam) return false
  return source === PaperSource.stored || testType === TestType.lesson || (source === PaperSource.periodic && !pageSource)
}
