/*
 * Checks which gestures come from touches, given as distances and times in ms. Each case makes its
 * own reader, because a reader remembers the end of the last touch to recognise a double tap.
 */
import { expect, it } from 'vitest'
import type { Gesture } from './touches'
import { readTouches } from './touches'

const LESSON = { width: 400, position: 100, duration: 600 }

/**
 * Joins the type and its number, such as "seek 130".
 */
const short = (gesture: Gesture) => Object.values(gesture).join(' ')

// 200 of 400 pixels is half of 60 seconds, so 100 becomes 130. A touch at x 199 is on the left
// half, one at 200 on the right. In the last case, the first move passes both thresholds: 60
// pixels seek 9 seconds, and the axis then becomes vertical, so 109 stays the target.
it.each([
  ['a very small move is a tap', LESSON, 10, [[50, 20]], ['tap']],
  ['a swipe across half the width seeks 30 seconds', LESSON, 10, [[200, 0]], ['seeking 130', 'seek 130']],
  ['seeks to the last position of the finger, and stays horizontal', LESSON, 10, [[200, 0], [-400, 90]], ['seeking 130', 'seeking 40', 'seek 40']],
  ['in a short video, the whole width is the length of the video', { ...LESSON, position: 10, duration: 30 }, 10, [[200, 0]], ['seeking 25', 'seek 25']],
  ['does not seek to a position before the start', { ...LESSON, position: 5 }, 10, [[-300, 0]], ['seeking 0', 'seek 0']],
  ['a swipe up on the left increases the brightness', LESSON, 199, [[0, -120]], ['brightness 0.2']],
  ['a swipe down on the right lowers the volume, even if it moves sideways', LESSON, 200, [[0, 200], [90, 100]], ['volume -0.2', 'volume -0.1']],
  ['a swipe that begins diagonally both seeks and changes the volume', LESSON, 300, [[60, 25], [200, 50]], ['seeking 109', 'volume -0.025', 'volume -0.05', 'seek 109']],
])('%s', (_, surface, x, moves, wanted) => {
  const touches = readTouches(() => surface)
  touches.start(x, 0)
  expect([...moves.flatMap(([dx, dy]) => touches.move(dx, dy)), ...touches.end(200)].map(short)).toEqual(wanted)
})

// The time between the ends of two touches counts: 300 ms is still a double tap, 301 is not. A
// touch of 1000 ms is too long for a tap.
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
