/*
 * Checks what the test page requests for an address, and whether its test can be continued later.
 */
import { expect, it } from 'vitest'
import { readAddress } from '@/shell/address'
import { $cache } from '@/utils/cache/userCache'
import { attemptQuery, canContinueLater, sittingOf } from './sitting'

/**
 * The query is read from a whole address, so the values reach `sittingOf` as text, as they do on
 * the page.
 */
const sitting = (query: string) => sittingOf(readAddress(`/test?id=7&${query}`).query)

// `mode=9` is no known mode, so the usual mode of `type=1` applies.
it.each([
  ['', { type: 1, mode: 'bt', tclassId: 1011 }],
  ['type=2', { type: 1, mode: 'zt' }],
  ['type=22', { type: 1, mode: 'zt' }],
  ['type=4', { type: 2, mode: 'zt' }],
  ['type=7&testId=9', { type: 2, mode: 'bt', testId: 9 }],
  ['type=5&mode=3&pClassId=1012', { type: 3, mode: 'bt2', tclassId: 1012 }],
  ['type=1&mode=9&pageSource=my', { mode: 'zt', tclassId: undefined }],
  ['tikuType=1', { tikuType: 'person' }],
])('the test page with "%s" in its address requests %o', (query, asked) => {
  // This subject is requested unless `pClassId` replaces it or `pageSource=my` drops it.
  $cache.setExamClass({ tid: 1011 })
  expect(attemptQuery(sitting(query))).toMatchObject(asked)
})

// The last two rows differ only in `testId`, which is checked before the user's own banks are
// ruled out.
it.each([
  ['type=1&mode=1', true],
  ['type=1&mode=2', false],
  ['type=7&mode=2', true],
  ['type=5&mode=1', true],
  ['type=5&mode=2', false],
  ['type=5&mode=1&pageSource=report', false],
  ['type=4&tikuType=1', false],
  ['type=4&tikuType=1&testId=9', true],
])('a test with "%s" in its address can be continued later: %s', (query, can) => {
  expect(canContinueLater(sitting(query))).toBe(can)
})
