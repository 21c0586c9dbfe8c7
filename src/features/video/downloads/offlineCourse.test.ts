/*
 * Checks the stored chapter tree of a downloaded course, and the time until which the course can
 * be watched offline.
 */
import { expect, it, vi } from 'vitest'
import { leavesOf } from '@/components/tree'
import { expiryOf, offlineTree, parseTree, withVideos } from './offlineCourse'

const node = (id: number, ...children: { id: number, name: string }[]) => ({ id, name: String(id), children })

// 13 has no children, so it counts as a lesson beside the sections. 99 is not in the tree and is
// ignored; 12 and 2 lose all their lessons and disappear.
it('keeps only the lessons of a stored tree that are on the phone, in the order of the tree, and no empty chapters', () => {
  const stored = JSON.stringify(offlineTree([node(1, node(11, node(111), node(112)), node(12, node(121)), node(13)), node(2, node(21))]))
  const tree = withVideos(parseTree(stored), [13, 112, 99].map(chapterId => ({ chapterId, vid: `v${chapterId}` })))
  expect(tree).toMatchObject([{ id: 1, children: [{ id: 11 }, { id: 13 }] }])
  expect(leavesOf(tree).map(({ vid }) => vid)).toEqual(['v112', 'v13'])
})

// The first two make `JSON.parse` throw; "null" is valid JSON but not an array.
it.each(['', '{"id":', 'null'])('reads an empty tree from %j', (text) => {
  expect(parseTree(text)).toEqual([])
})

// Months count from 0, so 4 is May. Without `isBuy`, `expireTime` is ignored and the course
// expires at the mocked present.
it.each([
  ['a bought course until its end', { isBuy: true, expireTime: '2027-05-01 09:03:07' }, 'pay', new Date(2027, 4, 1, 9, 3, 7)],
  ['a free course for a year', {}, 'free', new Date(2027, 0, 1)],
  ['no other course', { expireTime: '2027-05-01 09:03:07' }, 'pay', new Date(2026, 0, 1)],
] as const)('keeps %s', (_, right, feeType, end) => {
  vi.spyOn(Date, 'now').mockReturnValue(+new Date(2026, 0, 1))
  expect(expiryOf({ ...right, course: { id: 1, name: '', feeType } })).toBe(+end)
})
