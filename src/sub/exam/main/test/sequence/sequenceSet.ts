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

/** Which set the page is opened on, and what each of its requests says of it. */
export function sequenceSetOf(query: Query) {
  const number = (name: string) => Number(query[name]) || 0
  const testType = number('testType') || TestType.sequence
  const kind = testType % 100
  const isWrongSet = testType === TestType.wrongQuestions
  const isPremium = isPremiumType(testType)
  const loreId = number('loreId') || undefined
  const questionType = query.questionType && number('questionType') >= 0 ? number('questionType') : undefined

  // by its id, since an answer may be sent when another subject has been chosen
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
    /** For an answer to a question of that type, or for the place at it. */
    filterAt: (type?: number): SetQuery => ({ ...list, questionType: kind === TestType.questionType ? questionType ?? type : undefined }),
    /** Missing where there are none to be cleared. */
    records: RECORDS[kind],
    clearing: { ...bank, isJingpin: Number(isPremium), ...kind === TestType.point ? { loid: loreId } : { testType, questionType } },
  }
}

export type SequenceSet = ReturnType<typeof sequenceSetOf>

/** A set opens behind the question at which it was left, or where that one would stand if it is gone. */
export function openingPlace(ids: number[], lastId: number): number {
  const last = ids.indexOf(lastId)
  return last < 0 ? Math.max(0, ids.findIndex(id => id > lastId)) : Math.min(last + 1, ids.length - 1)
}
