import { expect, it } from 'vitest'
import { restingPlace } from './sheetDrag'

it.each([
  ['moves the sheet back up after a short, slow pull', 0, 150, 1000, undefined, 0],
  ['closes the sheet after a long pull', 0, 201, 5000, undefined, 'gone'],
  ['closes the sheet after a short, fast pull', 0, 30, 100, undefined, 'gone'],
  ['moves a sheet with a peek offset down to this offset', 0, 30, 100, 400, 400],
  ['moves a lowered sheet up after a short, fast push', 400, 370, 100, 400, 0],
  ['moves a lowered sheet back down after a short, slow push', 400, 300, 1000, 400, 400],
  ['never leaves a sheet below its peek offset', 450, 460, 1000, 400, 400],
])('%s', (_, from, to, ms, peek, place) => {
  expect(restingPlace({ from, to, ms }, peek)).toBe(place)
})
