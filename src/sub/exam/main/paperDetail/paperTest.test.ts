import { expect, it } from 'vitest'
import { TestMode } from '@/api/attempt'
import { testQueryOf } from './paperTest'

it.each([
  [2, 0, 2, 1, 'a past paper stays one in the list of mock papers'],
  [3, 1, 1, 1, 'and a mock paper where no list is named'],
  [22, 22, 22, 1, 'any other is what its list says'],
  [4, 3, 5, 5, 'a daily one opens as such'],
])('a paper of kind %i from list %i is sat as %i, on page type %i: %s', (paperType, ptype, testType, type) => {
  expect(testQueryOf({ paperType, classid: 1011 }, ptype, TestMode.exam)).toMatchObject({ testType, type })
})
