/*
 * Pins down how a link yields a group id, how the remaining time wraps after each day, and which
 * actions a group's status offers.
 */
import { expect, it } from 'vitest'
import { actionsOf, helpIdIn, timeLeft } from './helpRules'

const HOUR = 60 * 60 * 1000

// The comma is tested first: "7,x=3" split at "=" would give 3, not 7.
it.each([
  [{ scene: 'actConfId=7' }, 7],
  [{ scene: '7,x=3' }, 7],
  [{ scene: '7,x', actConfId: '8' }, 8],
  [{ id: '7' }, 0],
])('reads from the link %j the group %i', (query, helpId) => {
  expect(helpIdIn(query)).toBe(helpId)
})

// After 30 hours, 30 % 24 = 6, so 18 are left. At exactly 24 the remainder is 0, which gives a
// full day.
it.each([[1, 23], [24, 24], [30, 18], [-0.5, 24.5]])('%d hours after the start of a group, %d hours are left', (after, left) => {
  const createTime = { date: { year: 2026, month: 1, day: 10 }, time: { hour: 8, minute: 30, second: 0 } }
  const start = new Date(2026, 0, 10, 8, 30).getTime()
  expect(timeLeft({ createTime }, start + after * HOUR)).toBe(left * HOUR)

  // If startedAt is given, it must win: counting from createTime would be 8 hours off.
  const inAnotherZone = start + 8 * HOUR
  expect(timeLeft({ createTime, startedAt: inAnotherZone }, inAnotherZone + after * HOUR)).toBe(left * HOUR)
})

it.each([
  [0, 1, 1, ['poster', 'invite']],
  [0, 0, 1, ['poster', 'join']],
  [0, 0, 2, ['poster', 'start']],
  [0, 0, 0, ['poster', 'invite']],
  [1, 0, 0, ['view']],
  [1, 0, 2, ['start']],
  [2, 1, 0, []],
])('offers for isFinish %i, isSelf %i and operate %i: %j', (isFinish, isSelf, operate, actions) => {
  expect(actionsOf({ isFinish, isSelf, operate })).toEqual(actions)
})
