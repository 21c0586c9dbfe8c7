import { randomInt } from 'node:crypto'

/** In pixels; the app shows the picture at half of this size. */
const [WIDTH, HEIGHT] = [176, 88]
const INK = '#24507f'
const PAPER = '#eef3ff'

/** Letters that users cannot confuse with each other, as SVG paths that are 4 wide and 6 high. */
const PATHS = {
  A: 'M0 6L2 0L4 6M1 4H3', E: 'M4 0H0V6H4M0 3H3', H: 'M0 0V6M4 0V6M0 3H4', K: 'M0 0V6M4 0L0 3L4 6', M: 'M0 6V0L2 3L4 0V6',
  R: 'M0 6V0H2.5A1.5 1.5 0 0 1 2.5 3H0M2 3L4 6', T: 'M0 0H4M2 0V6', X: 'M0 0L4 6M4 0L0 6', Y: 'M0 0L2 3L4 0M2 3V6',
}

type Letter = keyof typeof PATHS
const LETTERS = Object.keys(PATHS) as Letter[]
const LENGTH = 4

export const randomText = () => Array.from({ length: LENGTH }, () => LETTERS[randomInt(LETTERS.length)]).join('')

/** Draws the letters apart from one another, each a little turned, and one thin line across them. */
function sketch(text: string): string {
  const letters = [...text].map((letter, at) =>
    `<path d="${PATHS[letter as Letter]}" transform="translate(${25 + at * 42} 44) rotate(${randomInt(-10, 11)}) scale(6.4) translate(-2 -3)"/>`)
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${HEIGHT}"><rect width="100%" height="100%" fill="${PAPER}"/>
  <g fill="none" stroke="${INK}" stroke-width="0.8" stroke-linecap="round" stroke-linejoin="round">${letters.join('')}</g>
  <path d="M0 ${randomInt(20, 69)}L${WIDTH} ${randomInt(20, 69)}" stroke="${INK}" stroke-width="1.5"/></svg>`
}

export async function pictureOf(text: string): Promise<Buffer> {
  const { default: sharp } = await import('sharp')
  return sharp(Buffer.from(sketch(text))).png().toBuffer()
}
