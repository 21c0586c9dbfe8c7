import type { Point } from '@/api/ask'

/** Clockwise. */
export type Corners = [Point, Point, Point, Point]

const distance = (from: Point, to: Point) => Math.hypot(to.x - from.x, to.y - from.y)

export const lengthOf = ([a, b, c]: Corners) => Math.max(distance(a, b), distance(b, c))

/**
 * The angle at which the lines of a picture run, from their long edges: 0 for an upright page. Whether they are read
 * that way or the opposite one, the edges don't tell. Doubled angles make both ways count alike.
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

/** Where a point lies once the page is turned upright. */
export const upright = ({ x, y }: Point, direction: number): Point => ({
  x: x * Math.cos(direction) + y * Math.sin(direction),
  y: y * Math.cos(direction) - x * Math.sin(direction),
})

/** The same corners, beginning with the one that is at the top left for a reader. */
export function fromTopLeft(box: Corners, direction: number): Corners {
  const reach = box.map(corner => upright(corner, direction)).map(({ x, y }) => x + y)
  const first = reach.indexOf(Math.min(...reach))
  return [...box.slice(first), ...box.slice(0, first)] as Corners
}
