import { expect, it } from 'vitest'
import { restingPlace } from './sheetDrag'

it.each([
  ['a slow pull springs back', 0, 150, 1000, undefined, 0],
  ['a long one dismisses', 0, 201, 5000, undefined, 'gone'],
  ['so does a short, fast one', 0, 30, 100, undefined, 'gone'],
  ['a page is pushed down to its peek', 0, 30, 100, 400, 400],
  ['and flung up again', 400, 370, 100, 400, 0],
  ['a slow lift falls back', 400, 300, 1000, 400, 400],
  ['nothing rests below the peek', 450, 460, 1000, 400, 400],
])('%s', (_, from, to, ms, peek, place) => {
  expect(restingPlace({ from, to, ms }, peek)).toBe(place)
})
