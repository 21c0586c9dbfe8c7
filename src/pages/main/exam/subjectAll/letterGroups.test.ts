/*
 * Checks the grouping of exams by letter and the calculated places of the headings.
 */
import { expect, it } from 'vitest'
import { groupByLetter, letterAt } from './letterGroups'

/**
 * Each id is the position in the string. A has two exams, so B starts at 63 + 2 * 109 = 281, and D
 * at 281 + 63 + 109 = 453.
 */
const groups = groupByLetter([...'DAb#BDAD'].map((remark, id) => ({ id, name: '', remark })))

it('groups exams by capital letter, and places each group below all rows of the earlier groups', () => {
  expect(groups.map(({ letter, top, exams }) => [letter, top, exams.map(({ id }) => id)]))
    .toEqual([['A', 0, [1, 6]], ['B', 281, [4]], ['D', 453, [0, 5, 7]]])
})

it.each([[-20, 'A'], [280, 'A'], [281, 'B'], [9000, 'D']])('at the scroll position %i, marks the letter %s', (place, letter) => {
  expect(letterAt(groups, place)).toBe(letter)
})
