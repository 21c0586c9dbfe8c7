import type { Point } from '@/api/ask'

/** A run of text as the recogniser has read it. */
export interface Line {
  text: string
  /** In pixels of the picture. */
  corners: Point[]
  /** Its place on the page when that is turned upright. */
  left: number
  top: number
  right: number
  bottom: number
}

export interface PageQuestion {
  text: string
  /** The corners of a box for each column that the question stands in, clockwise from the top left. */
  boxes: Point[][]
}

/** "12." and "12、", but not the "1.5倍" with which a line may happen to begin. */
const NUMBER = /^(第\s*\d{1,3}\s*题|\d{1,3}\s*([.．](?=\d{4}年|\D|$)|[、，,:：](?!\d{3})))/
const HEADING = /^([一二三四五六七八九十]+\s*[、.．]|第.{1,3}(部分|章|节|页))/
const OPTION = /^[A-I]\s*[.．、:：]/

/** So many of the lines may reach over the gap between two columns: titles and footers. */
const CROSSING = 0.15
/** In line heights: what follows such a gap belongs to the question no longer. */
const WIDE_GAP = 2.5

const heightOf = ({ top, bottom }: Line) => bottom - top
const middleOf = ({ top, bottom }: Line) => (top + bottom) / 2
const leftOf = (lines: Line[]) => Math.min(...lines.map(({ left }) => left))

/** A further column begins where a question's number stands far to the right and hardly a line reaches over. */
function columnsOf(lines: Line[]): Line[][] {
  const start = leftOf(lines)
  const width = Math.max(...lines.map(({ right }) => right)) - start
  const crossing = (x: number) => lines.filter(({ left, right }) => left < x && right > x)
  const [gap] = lines
    .filter(({ text, left }) => NUMBER.test(text) && left > start + width / 4)
    .map(line => line.left - heightOf(line) / 2)
    .filter(x => crossing(x).length <= CROSSING * lines.length)
    .sort((one, other) => one - other)
  if (gap === undefined) return [lines]

  return [lines.filter(({ right }) => right <= gap), ...columnsOf(lines.filter(({ left }) => left >= gap))]
}

/** Top to bottom; what stands side by side, such as short options, is one row. */
function rowsOf(column: Line[]): Line[][] {
  const rows: Line[][] = []
  for (const line of column.toSorted((one, other) => middleOf(one) - middleOf(other))) {
    const row = rows.at(-1)
    if (row && middleOf(line) - middleOf(row[0]) < heightOf(row[0]) / 2) row.push(line)
    else rows.push([line])
  }
  return rows.map(row => row.sort((one, other) => one.left - other.left))
}

const textOfRow = (row: Line[]) => row.map(({ text }) => text).join(' ')

/** A sentence runs on from row to row; an option and a question begin anew. */
const textOf = (rows: Line[][]) => rows
  .map(textOfRow)
  .map(text => OPTION.test(text) || NUMBER.test(text) ? ` ${text}` : text)
  .join('')
  .trim()

function boxOf(rows: Line[][]): Point[] {
  const corners = rows.flat().flatMap(line => line.corners)
  const [xs, ys] = [corners.map(({ x }) => Math.round(x)), corners.map(({ y }) => Math.round(y))]
  const [left, right, top, bottom] = [Math.min(...xs), Math.max(...xs), Math.min(...ys), Math.max(...ys)]
  return [{ x: left, y: top }, { x: right, y: top }, { x: right, y: bottom }, { x: left, y: bottom }]
}

/** "4.17周岁的…" begins a question when the one before is the third. */
const beginsQuestion = (text: string, lastNumber: number) => NUMBER.test(text) || text.startsWith(`${lastNumber + 1}.`)

/** Options still belong to their question when a figure stands between. */
function endsQuestion(row: Line[], above?: Line[]) {
  const isApart = !!above && row[0].top - above[0].bottom > WIDE_GAP * heightOf(above[0])
  return HEADING.test(row[0].text) || (isApart && !OPTION.test(row[0].text))
}

/** All that a picture says, in the order of reading. */
export const wholeText = (lines: Line[]) => textOf(columnsOf(lines).flatMap(rowsOf))

/** The numbered questions of a page, without its titles and footers. A page without numbers is one question. */
export function questionsOf(lines: Line[]): PageQuestion[] {
  const columns = columnsOf(lines).map(rowsOf)
  /** The rows of each question, by column. */
  const questions: Line[][][][] = []
  let open: Line[][][] | undefined
  let lastNumber = NaN
  for (const rows of columns) {
    open?.push([])
    rows.forEach((row, at) => {
      const text = textOfRow(row)
      if (beginsQuestion(text, lastNumber)) {
        lastNumber = Number(text.match(/\d+/))
        open = [[]]
        questions.push(open)
      } else if (endsQuestion(row, rows[at - 1])) {
        open = undefined
      }
      open?.at(-1)!.push(row)
    })
  }
  if (!questions.length && lines.length) questions.push(columns)
  return questions.map(parts => ({ text: textOf(parts.flat()), boxes: parts.filter(rows => rows.length).map(boxOf) }))
}
