/*
 * Checks how a question set is read from a page address: where it opens, which filter goes with an
 * answer, and which records it can clear.
 */
import { beforeEach, expect, it } from 'vitest'
import { readAddress } from '@/shell/address'
import { $cache } from '@/utils/cache/userCache'
import { openingPlace, sequenceSetOf } from './sequenceSet'

const setOf = (query: string) => sequenceSetOf(readAddress(`/?${query}`).query)

/**
 * The expected bank if the address names none. It comes from the class that `beforeEach` puts into
 * the cache.
 */
const SUBJECT = { tclassId: 1011, tikuType: 'system', provinceCode: 'quanguo2' }
const OWN = { tclassId: 501, tikuType: 'person' }

beforeEach(() => {
  $cache.setProvince()
  $cache.setExamClass({ tid: 1011, tikuType: 'system' })
})

// 15 is not in the list, so the first greater id, 20, gives index 1. For 99 the search gives -1,
// which is raised to 0.
it.each([
  [0, 0, 'the user has not started the set'],
  [20, 2, 'this is the next question'],
  [30, 2, 'there is no next question'],
  [15, 1, 'the question no longer exists, so the next existing question opens'],
  [99, 0, 'no later question exists, so the set starts again'],
])('opens a set that was left at question %i at the index %i: %s', (lastId, place) => {
  expect(openingPlace([10, 20, 30], lastId)).toBe(place)
})

// The 4 passed to `filterAt` is the type of the current question. It counts only for `testType=11`
// without a usable `questionType`: -1 is dropped and 4 takes its place, but 0 is a real type and
// stays.
it.each([
  ['', SUBJECT],
  ['testType=103&loreId=7', { ...SUBJECT, loreId: 7, isJingpin: 1 }],
  ['testType=11&questionType=0&paperType=2', { ...SUBJECT, questionType: 0, paperType: 2 }],
  ['testType=11&questionType=-1', { ...SUBJECT, questionType: 4 }],
  ['testType=10&questionType=1', SUBJECT],
  ['testType=6&tclassId=501&tikuType=1', { ...OWN, isError: 1 }],
  ['tikuType=1', SUBJECT],
])('sends the right filter with an answer in the set "%s"', (query, filter) => {
  expect(setOf(query).filterAt(4)).toEqual(filter)
})

it.each([
  ['testType=103&loreId=7', 'point', { ...SUBJECT, loid: 7, isJingpin: 1 }],
  ['tclassId=501&tikuType=1', 'sequence', { ...OWN, testType: 10, isJingpin: 0 }],
  ['testType=11&questionType=2', 'type', { ...SUBJECT, testType: 11, questionType: 2, isJingpin: 0 }],
])('clears only the records of the set "%s"', (query, records, clearing) => {
  expect(setOf(query)).toMatchObject({ records, clearing })
})
