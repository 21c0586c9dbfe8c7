import { Exam } from '@/api'
import { TestType } from '@/api/attempt'
import { byType, traitsOf } from '@/api/question'
import type { BankQuery, TypeStatis } from '@/api/sequence'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'

/** A type of question in a bank, with the user's progress. */
export interface HeldType {
  type: number
  name: string
  /** Number of questions of this type, and number of questions that the user has answered (`number`). */
  numAll: number
  number: number
  /** Id of the last question. The user continues with the next one. */
  questionId: number
}

/** If the service gives no names for the types, as for banks of the user's own, the types have their usual names. */
const heldTypesOf = ({ attrMap = byType(type => traitsOf(type).name), typeData = {}, testData = {} }: TypeStatis): HeldType[] => Object.entries(attrMap)
  .map(([key, name]) => {
    const type = Number(key)
    const { count = 0, questionId = 0 } = testData[type] ?? {}
    return { type, name, numAll: typeData[type] ?? 0, number: count, questionId }
  })
  .filter(({ numAll }) => numAll > 0)

/** Returns null if the request has failed, and an empty list if the user has not chosen an exam. */
export async function fetchHeldTypes(bank: BankQuery, testType: number = TestType.questionType) {
  if (!bank.tclassId && !$cache.getExamClass()) return []

  const statis = await $req.getData(Exam.TEST_QUESTION_STATIS, { ...bank, type: testType, ...bank.tikuType !== 'person' && { paperType: 2 } })
  return statis && heldTypesOf(statis)
}
