import { expect, it } from 'vitest'
import type { Gesture } from './touches'
import { readTouches } from './touches'

const LESSON = { width: 400, position: 100, duration: 600 }

const short = (gesture: Gesture) => Object.values(gesture).join(' ')

it.each([
  ['a tremble is a tap', LESSON, 10, [[50, 20]], ['tap']],
  ['half the width seeks half a minute', LESSON, 10, [[200, 0]], ['seeking 130', 'seek 130']],
  ['the last step counts, and the axis stays', LESSON, 10, [[200, 0], [-400, 90]], ['seeking 130', 'seeking 40', 'seek 40']],
  ['a short video is its own scale', { ...LESSON, position: 10, duration: 30 }, 10, [[200, 0]], ['seeking 25', 'seek 25']],
  ['no seek goes before the start', { ...LESSON, position: 5 }, 10, [[-300, 0]], ['seeking 0', 'seek 0']],
  ['upwards on the left brightens', LESSON, 199, [[0, -120]], ['brightness 0.2']],
  ['downwards on the right is quieter, however far it strays', LESSON, 200, [[0, 200], [90, 100]], ['volume -0.2', 'volume -0.1']],
  ['a slanted start goes on upright', LESSON, 300, [[60, 25], [200, 50]], ['seeking 109', 'volume -0.025', 'volume -0.05', 'seek 109']],
])('%s', (_, surface, x, moves, wanted) => {
  const touches = readTouches(() => surface)
  touches.start(x, 0)
  expect([...moves.flatMap(([dx, dy]) => touches.move(dx, dy)), ...touches.end(200)].map(short)).toEqual(wanted)
})

it.each([
  [[[0, 50], [300, 350]], ['tap', 'doubleTap']],
  [[[0, 50], [300, 351]], ['tap', 'tap']],
  [[[0, 1000]], []],
])('reads the touches %j as %j', (times, wanted) => {
  const touches = readTouches(() => LESSON)
  expect(times.flatMap(([start, end]) => {
    touches.start(0, start)
    return touches.end(end).map(short)
  })).toEqual(wanted)
})
