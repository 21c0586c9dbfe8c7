import type { Point } from '@/api/ask'

/** The corners of a box, clockwise. */
export type Corners = [Point, Point, Point, Point]

const distance = (from: Point, to: Point) => Math.hypot(to.x - from.x, to.y - from.y)

export const lengthOf = ([a, b, c]: Corners) => Math.max(distance(a, b), distance(b, c))

/**
 * The angle of the text lines in a picture, found by the long edges of their boxes. It is 0 for an upright page. The edges do
 * not show whether the page is upside down, so doubled angles are used, which are the same both ways.
 */
export function directionOf(boxes: Corners[]): number {
  let [x, y] = [0, 0]
  for (const box of boxes) {
    const [a, b, c] = box
    const [from, to] = distance(a, b) >= distance(b, c) ? [a, b] : [b, c]
    const doubled = 2 * Math.atan2(to.y - from.y, to.x - from.x)
    const weight = lengthOf(box) ** 2
    x += weight * Math.cos(doubled)
    y += weight * Math.sin(doubled)
  }
  return Math.atan2(y, x) / 2
}

/** The position of a point after the page is turned upright. */
export const upright = ({ x, y }: Point, direction: number): Point => ({
  x: x * Math.cos(direction) + y * Math.sin(direction),
  y: y * Math.cos(direction) - x * Math.sin(direction),
})

/** The same corners, beginning with the one that a reader sees at the top left. */
export function fromTopLeft(box: Corners, direction: number): Corners {
  const reach = box.map(corner => upright(corner, direction)).map(({ x, y }) => x + y)
  const first = reach.indexOf(Math.min(...reach))
  return [...box.slice(first), ...box.slice(0, first)] as Corners
}
