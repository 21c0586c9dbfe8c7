import { isPremiumType, TestType } from '@/api/attempt'
import type { SetQuery } from '@/api/sequence'
import { bankQuery } from '@/features/practice/chosenBank'
import type { Records } from '@/features/practice/useClearing'
import type { Query } from '@/shell/address'
import { toSceneFrom } from '@/utils/bus/comm/testTypes'
import { $cache } from '@/utils/cache/userCache'

const RECORDS: Record<number, Records | undefined> = {
  [TestType.point]: 'point',
  [TestType.sequence]: 'sequence',
  [TestType.questionType]: 'type',
}

/** Reads the question set from the page's address, and returns the fields with which requests name this set. */
export function sequenceSetOf(query: Query) {
  const number = (name: string) => Number(query[name]) || 0
  const testType = number('testType') || TestType.sequence
  const kind = testType % 100
  const isWrongSet = testType === TestType.wrongQuestions
  const isPremium = isPremiumType(testType)
  const loreId = number('loreId') || undefined
  const questionType = query.questionType && number('questionType') >= 0 ? number('questionType') : undefined

  // with the id of the bank, because an answer may be sent after the user has chosen another subject
  const bank = number('tclassId') ? bankQuery(number('tclassId'), number('tikuType') === 1) : bankQuery($cache.getExamClass()?.tid)
  const states: SetQuery = { ...bank, loreId, questionType }
  const bodies: SetQuery = { ...states, ...isPremium && { isJingpin: 1 } }
  const list: SetQuery = { ...bodies, ...query.paperType && { paperType: 2 }, ...isWrongSet && { isError: 1 } }

  return {
    testType,
    isWrongSet,
    tclassId: bank.tclassId,
    isOwn: bank.tikuType === 'person',
    lastQuestionId: number('lastQuestionId'),
    scene: toSceneFrom(testType),
    filters: { states, bodies, list },
    /** The filter for sending an answer to a question of this type, or the place where the user leaves the set. */
    filterAt: (type?: number): SetQuery => ({ ...list, questionType: kind === TestType.questionType ? questionType ?? type : undefined }),
    /** The records that the user can clear; undefined if there are none. */
    records: RECORDS[kind],
    clearing: { ...bank, isJingpin: Number(isPremium), ...kind === TestType.point ? { loid: loreId } : { testType, questionType } },
  }
}

export type SequenceSet = ReturnType<typeof sequenceSetOf>

/** The index at which a set opens: after the question where the user left it. If that question is gone, the next one opens. */
export function openingPlace(ids: number[], lastId: number): number {
  const last = ids.indexOf(lastId)
  return last < 0 ? Math.max(0, ids.findIndex(id => id > lastId)) : Math.min(last + 1, ids.length - 1)
}
