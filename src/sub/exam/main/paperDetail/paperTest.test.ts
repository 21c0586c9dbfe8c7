/*
 * Checks that a paper's own type outranks the list it was opened from.
 */
import { expect, it } from 'vitest'
import { TestMode } from '@/api/attempt'
import { testQueryOf } from './paperTest'

// Type 4 is not in the table by paper, so list 3 decides and also sets page type 5.
it.each([
  [2, 0, 2, 1, 'a past paper stays a past paper in the list of mock papers'],
  [3, 1, 1, 1, 'a mock paper stays a mock paper without a list'],
  [22, 22, 22, 1, 'the list decides about other papers'],
  [4, 3, 5, 5, 'a daily paper has its own page type'],
])('opens a paper of type %i from list %i as test type %i with page type %i: %s', (paperType, ptype, testType, type) => {
  expect(testQueryOf({ paperType, classid: 1011 }, ptype, TestMode.exam)).toMatchObject({ testType, type })
})
