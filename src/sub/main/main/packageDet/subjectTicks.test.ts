import { expect, it } from 'vitest'
import { firstTicks, toggleSubject } from './subjectTicks'

it.each([
  ['all subjects, whichever is the user\'s', [0, 11, 12], 12, [0]],
  ['the user\'s subject', [11, 12], 12, [12]],
  ['the first, for a subject that is not offered', [11, 12], 21, [11]],
  ['nothing, of nothing', [], 12, []],
])('begins with %s', (_, offered, ownId, ticked) => {
  expect(firstTicks(offered, ownId)).toEqual(ticked)
})

it.each([
  ['a second subject joins the first', [11], 12, [11, 12]],
  ['one of several goes', [11, 12], 11, [12]],
  ['the only one stays', [11], 11, [11]],
  ['all subjects take the place of single ones', [11, 12], 0, [0]],
  ['a single one takes the place of all', [0], 12, [12]],
])('%s', (_, before, tapped, after) => {
  expect(toggleSubject(before, tapped)).toEqual(after)
})
