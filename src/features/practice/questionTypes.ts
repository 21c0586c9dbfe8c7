import { Exam } from '@/api'
import { TestType } from '@/api/attempt'
import { byType, traitsOf } from '@/api/question'
import type { BankQuery, TypeStatis } from '@/api/sequence'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'

/** A type of question that a bank holds, and how far the user is with it. */
export interface HeldType {
  type: number
  name: string
  /** Its questions, and how many of them are done. */
  numAll: number
  number: number
  /** The practice goes on behind this one. */
  questionId: number
}

/** A subject names its types; where nobody does, they have the usual names. */
const heldTypesOf = ({ attrMap = byType(type => traitsOf(type).name), typeData = {}, testData = {} }: TypeStatis): HeldType[] => Object.entries(attrMap)
  .map(([key, name]) => {
    const type = Number(key)
    const { count = 0, questionId = 0 } = testData[type] ?? {}
    return { type, name, numAll: typeData[type] ?? 0, number: count, questionId }
  })
  .filter(({ numAll }) => numAll > 0)

/** Null when the service does not answer. Who has chosen no exam has no bank to ask about. */
export async function fetchHeldTypes(bank: BankQuery, testType: number = TestType.questionType) {
  if (!bank.tclassId && !$cache.getExamClass()) return []

  const statis = await $req.getData(Exam.TEST_QUESTION_STATIS, { ...bank, type: testType, ...bank.tikuType !== 'person' && { paperType: 2 } })
  return statis && heldTypesOf(statis)
}
