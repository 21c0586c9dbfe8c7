/*
 * Checks the cropper's arithmetic on plain boxes, without a DOM. Expected values follow the order
 * of use: a picture is fitted and centred, gets its first frame, has that frame moved or resized,
 * and the frame is turned back into pixels of the stored picture.
 */
import { expect, it } from 'vitest'
import type { Box, Corner } from './geometry'
import { beforeTurn, firstFrame, fitPicture, moveFrame, placePicture, regionOf, resizeFrame } from './geometry'

/** The room for the picture in a window of 375 × 667 with a status bar of 20, in pixels. */
const AREA = { left: 31, top: 20, width: 313, height: 571 }
const PICTURE = { width: 1000, height: 500 }

const box = (left: number, top: number, width: number, height: number): Box => ({ left, top, width, height })
/**
 * With one digit of precision, each number may differ from the expected one by less than 0.05.
 */
const about = (numbers: object) =>
  Object.fromEntries(Object.entries(numbers).map(([name, value]) => [name, expect.closeTo(value, 1)]))

// The second case fits the picture to the turned room of 571 × 313: 571 × 0.95 = 542.45 wide. The
// element is wider than the area until CSS turns it, so its left is negative: 31 + (313 − 542.45)
// / 2 = −83.725.
it.each([
  ['a wide picture', PICTURE, 0, box(38.825, 231.16, 297.35, 148.675)],
  ['a wide picture after a quarter turn', PICTURE, 1, box(-83.725, 169.89, 542.45, 271.225)],
  ['a small picture', { width: 300, height: 200 }, 0, box(37.5, 205.5, 300, 200)],
])('centres %s with space around it', (_, picture, turns, element) => {
  expect(beforeTurn(placePicture(picture, AREA, turns), turns)).toEqual(about(element))
})

// Fitting to the height gives 616.4 × 617, still too wide. It takes 15 steps of 0.95 to bring the
// width below 300.
it('shrinks a picture until its shorter side fits too', () => {
  expect(fitPicture({ width: 1000, height: 1001 }, { width: 300, height: 617 })).toEqual(about({ width: 285.6, height: 285.85 }))
})

// Without a turn the band is rounded down on the screen: floor(0.34 × 297.35) = 101, which is
// 339.67 in the picture. After an odd turn nothing is rounded, hence exactly 340.
it.each([
  [0, false, { x: 0, y: 165.92, width: 1000, height: 168.15 }],
  [0, true, { x: 330.17, y: 0, width: 339.67, height: 500 }],
  [1, true, { x: 330, y: 0, width: 340, height: 500 }],
])('begins with a frame across the middle of the picture: %i quarter turns, vertical %s', (turns, isVertical, region) => {
  const place = placePicture(PICTURE, AREA, turns)
  expect(regionOf(firstFrame(place, turns, isVertical), place, turns, PICTURE)).toEqual(about(region))
})

it.each([
  [0, { x: 10, y: 20, width: 200, height: 100 }],
  [1, { x: 20, y: 290, width: 100, height: 200 }],
  [2, { x: 790, y: 380, width: 200, height: 100 }],
  [3, { x: 880, y: 10, width: 100, height: 200 }],
  [5, { x: 20, y: 290, width: 100, height: 200 }],
])('converts a frame near the top left of the screen into pixels of the stored picture after %i quarter turns', (turns, region) => {
  const place = placePicture(PICTURE, AREA, turns)
  // Screen pixels for one pixel of the picture; the longer side is 1000 whatever the turn.
  const scale = Math.max(place.width, place.height) / PICTURE.width
  const frame = box(place.left + 10 * scale, place.top + 20 * scale, 200 * scale, 100 * scale)
  expect(regionOf(frame, place, turns, PICTURE)).toEqual(about(region))
})

const PLACE = box(50, 100, 300, 200)
const FRAME = box(100, 150, 100, 50)

it('stops a moved frame at the edges of the picture, and keeps its size', () => {
  expect(moveFrame(FRAME, -999, 999, PLACE)).toEqual(box(50, 250, 100, 50))
})

// An edge pushed past its opposite leaves 20 pixels. With `right-top` the top goes to 220, below
// the bottom edge at 200, so the frame ends up under its old place.
it.each<[Corner, number, number, Box]>([
  ['left-top', -999, 10, box(50, 160, 150, 40)],
  ['right-bottom', 999, 999, box(100, 150, 250, 150)],
  ['right-top', -999, 70, box(100, 220, 20, 20)],
  ['left-bottom', 999, -999, box(330, 150, 20, 20)],
])('keeps the frame inside the picture and at least 20 wide when %s moves by %i, %i', (corner, dx, dy, frame) => {
  expect(resizeFrame(FRAME, corner, dx, dy, PLACE)).toEqual(frame)
})
