import { expect, it } from 'vitest'
import { firstTicks, toggleSubject } from './subjectTicks'

it.each([
  ['the entry for all subjects, whatever the user studies', [0, 11, 12], 12, [0]],
  ['the subject of the user', [11, 12], 12, [12]],
  ['the first subject if the subject of the user is not offered', [11, 12], 21, [11]],
  ['nothing if no subject is offered', [], 12, []],
])('at first, ticks %s', (_, offered, ownId, ticked) => {
  expect(firstTicks(offered, ownId)).toEqual(ticked)
})

it.each([
  ['adds a second subject', [11], 12, [11, 12]],
  ['removes one of several subjects', [11, 12], 11, [12]],
  ['keeps the only subject', [11], 11, [11]],
  ['replaces single subjects with the entry for all subjects', [11, 12], 0, [0]],
  ['replaces the entry for all subjects with a single subject', [0], 12, [12]],
])('%s', (_, before, tapped, after) => {
  expect(toggleSubject(before, tapped)).toEqual(after)
})
