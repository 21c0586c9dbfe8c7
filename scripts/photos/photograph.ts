// Draws sample questions as photos of a printed page, with the flaws of real photos. Needs a Chinese font on the machine.
import sharp from 'sharp'
import type { Question } from '../../service/content/types'
import { textOf } from '../../service/areas/question/forms'

export interface Print {
  title?: string
  columns?: number
  /** The width of a column, in characters. */
  width?: number
  firstNumber?: number
  font?: 'Serif' | 'Sans'
  /** The index of the question in the middle of the photo, which then shows only a part of a page with one column. */
  aimedAt?: number
}

/** The flaws of a photo. */
export interface Flaws {
  /** In degrees, clockwise. */
  tilt?: number
  turn?: 0 | 90 | 180 | 270
  blur?: number
  /** Taken in the dark: grey paper and pale print. */
  isGrey?: boolean
  /** Below 1 for a photo taken from further away. */
  scale?: number
}

const SIZE = 28
const LINE = 46
const MARGIN = 60

const widthOf = (text: string) => [...text].reduce((sum, sign) => sum + (sign > '~' ? 1 : 0.56), 0)
const plain = (html: string) => textOf(html).replace(/&\w+;|[<&]/g, ' ')

function wrap(text: string, width: number): string[] {
  const lines = ['']
  for (const sign of text) {
    if (widthOf(lines.at(-1) + sign) > width && !'，。、；）'.includes(sign)) lines.push('')
    lines[lines.length - 1] += sign
  }
  return lines
}

/** The rows of a printed question. A row with several texts divides its width among them, as two short options do. */
function rowsOf({ stem, optionGroups: [group = {}] }: Question, number: number, width: number): string[][] {
  const options = Object.entries(group).map(([letter, text]) => `\u3000${letter}. ${plain(text)}`)
  const wrapped = (text: string) => wrap(text, width).map(line => [line])
  const optionRows = options.every(option => widthOf(option) < width / 2 - 1)
    ? options.flatMap((_, at) => at % 2 ? [] : [options.slice(at, at + 2)])
    : options.flatMap(wrapped)
  return [...wrapped(`${number}. ${plain(stem)}`), ...optionRows, []]
}

function print(questions: Question[], { title, columns = 1, width = 28, firstNumber = 1, font = 'Serif', aimedAt }: Print) {
  const perColumn = Math.ceil(questions.length / columns)
  const blocks = questions.map((question, at) => rowsOf(question, firstNumber + at, width))
  const rowsByColumn = Array.from({ length: columns }, (_, at) => blocks.slice(at * perColumn, (at + 1) * perColumn).flat())
  const top = MARGIN + SIZE + (title ? 2 * LINE : 0)
  const columnWidth = width * SIZE + MARGIN
  const paperWidth = MARGIN + columns * columnWidth
  const paperHeight = top + Math.max(...rowsByColumn.map(rows => rows.length)) * LINE - SIZE

  const middleOf = (at: number) => top + (blocks.slice(0, at).flat().length + blocks[at].length / 2 - 1) * LINE
  const [middle, height] = aimedAt === undefined ? [paperHeight / 2, paperHeight] : [middleOf(aimedAt), paperWidth * 4 / 3]
  const from = middle - height / 2

  const texts = rowsByColumn.flatMap((rows, column) => rows.flatMap((row, line) => row.map((text, at) =>
    `<text x="${MARGIN + column * columnWidth + at * width * SIZE / 2}" y="${top + line * LINE}">${text}</text>`)))
  return Buffer.from(`
    <svg xmlns="http://www.w3.org/2000/svg" width="${paperWidth}" height="${height}" viewBox="0 ${from} ${paperWidth} ${height}">
      <linearGradient id="light" x2="1" y2="1">
        <stop stop-color="#f7f4ec"/><stop offset="1" stop-color="#dcd7ca"/>
      </linearGradient>
      <rect y="${from}" width="100%" height="100%" fill="url(#light)"/>
      <g font-family="Noto ${font} CJK SC, ${font}" font-size="${SIZE}" fill="#24221f">
        <text x="50%" y="${MARGIN + SIZE}" font-size="38" font-weight="bold" text-anchor="middle">${title ?? ''}</text>
        ${texts.join('')}
      </g>
    </svg>`)
}

/** Returns a JPEG file. */
export async function photograph(questions: Question[], how: Print & Flaws = {}): Promise<Buffer> {
  const { tilt = 0, turn = 0, blur = 0.4, isGrey = false, scale = 1 } = how
  const { data, info } = await sharp(print(questions, how))
    .rotate(tilt + turn, { background: '#8a7458' })
    .toBuffer({ resolveWithObject: true })
  return sharp(data)
    .removeAlpha()
    .resize(Math.round(info.width * scale))
    .blur(blur)
    .greyscale(isGrey)
    .linear(isGrey ? 0.4 : 1, isGrey ? 60 : 0)
    .jpeg({ quality: 70 })
    .toBuffer()
}

/** Whether a question can be printed as text: it has options and an answer, but no picture, table or case material. */
export const isPrintable = ({ stem, material, optionGroups, answers }: Question) =>
  !material && !/<(img|table)/.test(stem) && optionGroups.length === 1 && 'A' in optionGroups[0] && answers.length > 0
