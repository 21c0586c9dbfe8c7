import { clamp } from '@/shell/drag'
import type { Region, Size } from '@/shell/photo'

/** A place on the screen, in pixels. */
export interface Box extends Size {
  left: number
  top: number
}

export type Corner = `${'left' | 'right'}-${'top' | 'bottom'}`

/** Share of the picture that the first frame covers. */
const BAND = 0.34
const SMALLEST_FRAME = 20
const SHRINK = 0.95

const turned = ({ width, height }: Size, turns: number): Size => turns % 2 ? { width: height, height: width } : { width, height }

/** The size at which a picture is shown: its own size if it fits, otherwise scaled to the room and shrunk to leave space around it. */
export function fitPicture({ width, height }: Size, room: Size): Size {
  if (width <= room.width && height <= room.height) return { width, height }

  let fitted = width >= height
    ? { width: room.width, height: room.width * height / width }
    : { width: room.height * width / height, height: room.height }
  do fitted = { width: fitted.width * SHRINK, height: fitted.height * SHRINK }
  while (fitted.width > 1 && (fitted.width >= room.width || fitted.height >= room.height))
  return fitted
}

/** A box of this size with the same middle. */
const centred = ({ width, height }: Size, within: Box): Box =>
  ({ left: within.left + (within.width - width) / 2, top: within.top + (within.height - height) / 2, width, height })

/** The picture's place on the screen after this number of quarter turns clockwise. */
export const placePicture = (picture: Size, area: Box, turns: number) =>
  centred(turned(fitPicture(picture, turned(area, turns)), turns), area)

/** The place of the picture's element before CSS turns it about its middle. The turn brings the picture to `place`. */
export const beforeTurn = (place: Box, turns: number) => centred(turned(place, turns), place)

/** The first frame: a band across the middle of the picture. */
export function firstFrame(place: Box, turns: number, isVertical = false): Box {
  const { width, height } = place
  if (turns % 2) return centred({ width, height: BAND * height }, place)

  return centred(isVertical ? { width: Math.floor(BAND * width), height } : { width, height: Math.floor(BAND * height) }, place)
}

export const moveFrame = (frame: Box, dx: number, dy: number, place: Box): Box => ({
  ...frame,
  left: clamp(frame.left + dx, place.left, place.left + place.width - frame.width),
  top: clamp(frame.top + dy, place.top, place.top + place.height - frame.height),
})

/** The start and the length of a frame along one axis, after its two edges have moved. */
function span(from: number, to: number, least: number, room: number) {
  const smallest = Math.min(SMALLEST_FRAME, room)
  const start = clamp(from, least, least + room - smallest)
  return [start, Math.max(smallest, Math.min(to, least + room) - start)]
}

export function resizeFrame(frame: Box, corner: Corner, dx: number, dy: number, place: Box): Box {
  const [dLeft, dRight] = corner.startsWith('left') ? [dx, 0] : [0, dx]
  const [dTop, dBottom] = corner.endsWith('top') ? [dy, 0] : [0, dy]
  const [left, width] = span(frame.left + dLeft, frame.left + frame.width + dRight, place.left, place.width)
  const [top, height] = span(frame.top + dTop, frame.top + frame.height + dBottom, place.top, place.height)
  return { left, top, width, height }
}

/** The part of the picture under the frame, in pixels of the stored picture, which is never turned. */
export function regionOf(frame: Box, place: Box, turns: number, picture: Size): Region {
  const scale = picture.width / turned(place, turns).width
  const [left, top] = [frame.left - place.left, frame.top - place.top]
  // the space on each side of the frame, clockwise from the left; each turn moves the picture's left edge on to the next side
  const margins = [left, top, place.width - left - frame.width, place.height - top - frame.height]
  const { width, height } = turned(frame, turns)
  return {
    x: margins[turns % 4] * scale,
    y: margins[(turns + 1) % 4] * scale,
    width: width * scale,
    height: height * scale,
  }
}

export const styleOf = ({ left, top, width, height }: Box) =>
  ({ left: `${left}px`, top: `${top}px`, width: `${width}px`, height: `${height}px` })
