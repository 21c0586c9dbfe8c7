import { randomInt } from 'node:crypto'

/** It is shown at half of this size. */
const [WIDTH, HEIGHT] = [176, 88]
const INK = '#24507f'
const PAPER = '#eef3ff'

/**
 * Letters that are not mistaken for one another, also when they touch, as strokes from point to point. A point is its column (0 to 4)
 * and its row (0 to 6).
 */
const STROKES = {
  A: '06 20 46, 14 34', E: '40 00 06 46, 03 33', H: '00 06, 40 46, 03 43', K: '00 06, 40 03 46',
  M: '06 00 23 40 46', R: '06 00 30 41 42 33 03, 23 46', T: '00 40, 20 26', X: '00 46, 40 06',
  Y: '00 23 40, 23 26',
}

type Letter = keyof typeof STROKES
const LETTERS = Object.keys(STROKES) as Letter[]
const LENGTH = 4

type Point = [x: number, y: number]

const between = (least: number, most: number) => least + (most - least) * randomInt(1001) / 1000
const oneOf = <Value>(values: Value[]) => values[randomInt(values.length)]

export const randomText = () => Array.from({ length: LENGTH }, () => oneOf(LETTERS)).join('')

/** Bends the whole sheet, differently each time. */
function newBend() {
  const [across, down] = [0, 0].map(() => ({ height: between(2, 4), length: between(11, 18), start: between(0, 6) }))
  const wave = ({ height, length, start }: typeof across, at: number) => height * Math.sin(at / length + start)
  return ([x, y]: Point): Point => [x + wave(down, y), y + wave(across, x)]
}

/** In short steps, so that a straight line bends with the sheet. */
const stepsOf = (points: Point[]): Point[] => points.flatMap(([x, y], at) => {
  const [fromX, fromY] = points[Math.max(0, at - 1)]
  return [1, 2, 3, 4, 5, 6].map((step): Point => [fromX + (x - fromX) * step / 6, fromY + (y - fromY) * step / 6])
})

type Bend = ReturnType<typeof newBend>

const drawLine = (points: Point[], bend: Bend, width: number, ink = INK) =>
  `<path d="M${stepsOf(points).map(point => bend(point).map(place => place.toFixed(1)).join(' ')).join('L')}" stroke="${ink}" stroke-width="${width.toFixed(1)}"/>`

/** No hand writes a letter twice at the same size, angle and place. */
function linesOf(letter: Letter, middle: Point, size: number): Point[][] {
  const [turn, slant, wide, high] = [between(-0.2, 0.2), between(-0.15, 0.15), size * between(0.85, 1.05), size * between(0.95, 1.15)]
  const place = ([column, row]: string): Point => {
    const [y, x] = [(Number(row) - 3 + between(-0.2, 0.2)) * high, (Number(column) - 2 + between(-0.2, 0.2)) * wide]
    const slanted = x - y * slant
    return [middle[0] + slanted * Math.cos(turn) - y * Math.sin(turn), middle[1] + slanted * Math.sin(turn) + y * Math.cos(turn)]
  }
  return STROKES[letter].split(', ').map(stroke => stroke.split(' ').map(place))
}

/** Letters that touch, among pieces of others and under lines in ink and paper. */
function sketch(text: string): string {
  const bend = newBend()
  const letters = [...text].flatMap((letter, at) =>
    linesOf(letter as Letter, [30 + at * 39 + between(-3, 3), HEIGHT / 2 + between(-5, 5)], 7.9).map(points => drawLine(points, bend, between(4.6, 6.4))))
  const pieces = Array.from({ length: 6 }, () =>
    drawLine(oneOf(linesOf(oneOf(LETTERS), [between(0, WIDTH), between(0, HEIGHT)], between(3, 6))), bend, between(1.2, 1.8)))
  const lineAcross = (): Point[] => [[0, between(15, 73)], [WIDTH / 2, between(15, 73)], [WIDTH, between(15, 73)]]
  const across = [drawLine(lineAcross(), bend, 1.8), drawLine(lineAcross(), bend, 1.5, PAPER)]
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${HEIGHT}"><rect width="100%" height="100%" fill="${PAPER}"/>
  <g fill="none" stroke-linecap="round" stroke-linejoin="round">${[...pieces, ...letters, ...across].join('')}</g></svg>`
}

/** In pixels, since the lines of the sketch would tell which letters they make. */
export async function pictureOf(text: string): Promise<Buffer> {
  const { default: sharp } = await import('sharp')
  return sharp(Buffer.from(sketch(text))).png().toBuffer()
}
