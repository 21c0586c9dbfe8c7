/** Finds the tables in a text and the texts around them, and writes tables of answers as a list. */
import type { TextTable } from '../../documents/contentOf'
import { isHeading } from './documentReader/lines'
import { numberOf } from './documentReader/numbers'
import { isOption } from './documentReader/options'
import { pattern } from './documentReader/pattern'
import { ANSWER_MARK, ASKS, CHINESE_NUMBER } from './documentReader/words'
import type { Column } from './tableColumns'
import { columnNamed, held, namedColumns } from './tableColumns'

/** Cells with several lines are copied in quotation marks, and quotation marks inside them are doubled. */
const QUOTED_CELL = /(?<=^|\t) ?"((?:[^"]|"")*)"(?=\t|$)/gm

/** The cells of a line such as "| 题目 | 答案 |". */
const markdownCells = (line: string) => line.slice(1).split('|').map(cell => cell.trim().replace(/(?<!\w)\*\*(?!\s)([^*]+)\*\*(?!\w)/g, '$1'))

/** The cells of a table in Markdown, or of a sheet that was copied into a text. */
function copiedCells(text: string): string[][] {
  const lines = text.replace(QUOTED_CELL, (_, cell) => cell.replaceAll('\n', '\v').replaceAll('""', '"')).split('\n').filter(line => !/^[|\s:-]+$/.test(line))
  const rows = lines.map(line => line.startsWith('|') ? markdownCells(line) : line.split('\t'))
  return rows.map(cells => cells.map(cell => cell.replaceAll('\v', '\n').trim()))
}

/** A table in Markdown has a row such as "|---|:-:|" below its names. Other lines with "|" can be formulas: "|x-1|<3". */
const MARKDOWN = /^\|.*\n(?=.*-)\|[|: \t-]+$(?:\n\|.*)*\n?/gm

/** A comma between cells, or a cell in quotation marks. */
const COMMA = /(?<=^|,) ?"(?:[^"]|"")*"(?=,|$)|,/gm

/** Whether each cell is the name of a column. Other texts can contain such words too: "根据短文内容,填空." */
const areNames = (cells: string[]) => cells.length > 2 && cells.every((cell, at) => columnNamed(cell, at).holds) && namedColumns(cells).length > 0

/** The tables with commas between their cells. A row with the names of the columns tells them from ordinary texts. */
function tablesWithCommas(text: string): TextTable[] {
  const written = text.replace(COMMA, found => found === ',' ? '\t' : found.replaceAll('\n', '\v'))
  return Array.from(written.matchAll(/^.*\t.*(?:\n+.*\t.*)*/gm)).flatMap(({ 0: lines, index }) => {
    const rows = copiedCells(lines.replace(/\n+/g, '\n'))
    const names = rows.find((cells, at) => rows[at + 1]?.length >= cells.length && areNames(cells))
    const last = (names?.length ?? 0) - 1 // its text can contain commas too
    return names ? { written: text.slice(index, index + lines.length), rows: rows.map(cells => [...cells.slice(0, last), cells.slice(last).join(',')]) } : []
  })
}

/** A table about HTML has other tags too, and there "<br>" is no line break. */
const withLineBreaks = (table: string) => /<(?!br\b)[a-z]+>/i.test(table) ? table : table.replace(/(?<=[^\s|] ?)<br ?\/?>(?= ?[^\s|])/gi, '\v')

/** The tables in Markdown. Without any, a text with tabs or commas may be a copied sheet. */
export function tablesIn(text: string): TextTable[] {
  const tables = Array.from(text.matchAll(MARKDOWN), ([written]) => ({ written, rows: copiedCells(withLineBreaks(written)) }))
  if (tables.length) return tables
  return /\t|^\|/m.test(text) ? [{ written: text, rows: copiedCells(text) }] : tablesWithCommas(text)
}

/** The number of a question in a table of answers: "1", "第1题", "1-5". */
const NUMBER = pattern`^第?(?<value>\d+( ～ \d+)?)[题．、]?$`

/** The columns of a table that gives answers by numbers: "题号 | 答案 | 解析". Several lists if such columns stand side by side. */
function answerColumns(names: string[], below: string[][]): Column[][] {
  const columns = names.map(columnNamed).filter(({ name, holds }) => name && holds !== 'group')
  const starts = columns.flatMap(({ name }, at) => name === columns[0].name ? at : [])
  const lists = starts.map((start, place) => columns.slice(start, starts[place + 1]))
  const areAnswers = lists.every(([number, answer, ...others]) => answer?.holds === 'answer' && /答|正确|answer/i.test(answer.name)
    && !held(others, 'title', 'option').length && below.some(cells => NUMBER.test(cells[number.at])))
  return areAnswers ? lists : []
}

/** "1、B", and the explanation with all further columns. */
function answerLines([number, answer, ...others]: Column[], cells: string[]): string[] {
  const remarks = others.filter(({ at, holds }) => cells[at] && holds !== 'explanation').map(({ at, name }) => `${name}：${cells[at]}`)
  const reasons = [...held(others, 'explanation').map(({ at }) => cells[at]), ...remarks].filter(Boolean)
  return [`${cells[number.at].match(NUMBER)!.groups!.value}、${cells[answer.at]}`, ...reasons.length ? [`解析：${reasons.join('\n')}`] : []]
}

/** Whether the rows are "题号 | 1 | 2" and "答案 | A | B". */
const isGrid = (numbers: string[] = [], [name = '']: string[] = []) => /答案$/.test(name) && /^\d+$/.test(numbers.slice(1).join(''))

/** Writes the rows of a table of answers as the reader of texts knows them: "1、B" and "解析：因为". All other rows stay. */
export function withAnswerLists({ written, rows }: TextTable): string {
  /** The columns that were named last. */
  let lists: Column[][] = []
  const lines = rows.flatMap((cells, at) => {
    if (isGrid(cells, rows[at + 1])) return cells.flatMap((number, place) => place && rows[at + 1][place] ? `${number}、${rows[at + 1][place]}` : [])
    if (isGrid(rows[at - 1], cells)) return []

    const answered = lists.filter(([number, answer]) => NUMBER.test(cells[number.at]) && cells[answer.at])
    const named = answered.length || cells.length < 2 ? [] : answerColumns(cells, rows.slice(at + 1, at + 3))
    if (named.length) {
      lists = named
      return '参考答案'
    }
    if (!answered.length) return cells.join('\t')

    const [[number, answer]] = answered
    const isNewSection = /^第?1\D?$/.test(cells[number.at]) && NUMBER.test(rows[at - 1][number.at]) && !!rows[at - 1][answer.at]
    return [...isNewSection ? ['参考答案'] : [], ...answered.flatMap(list => answerLines(list, cells))]
  })
  return lists.length || rows.some((cells, at) => isGrid(rows[at - 1], cells)) ? `${lines.join('\n')}\n` : written
}

/** The number of a question, also in a heading: "### 1. 甲". */
const NUMBERED = new RegExp(pattern`^[#* （]{0,12}\d{1,3}[．、）]`, 'm')
const FIRST_NUMBER = pattern`^\s*[#* （]{0,12}1[．、）]`

const SENTENCE = /[，。；？！]|[:：]./ // an English name may have a comma
const HEADING = pattern`^${CHINESE_NUMBER}[、．]`

/** Whether the last line above a table is its name. An option, an answer or a question belongs to the text. */
function isName(line: string, above: string): boolean {
  if (isHeading(line)) return true
  if (SENTENCE.test(line) || isOption(line)) return false
  return HEADING.test(line) || !NUMBERED.test(above)
}

const ANSWER_HEADING = pattern`^${ANSWER_MARK}$`

/** The text above and below a table, without the name of the table. */
export function textsAround(text: string, { written }: TextTable) {
  const place = text.indexOf(written)
  const above = text.slice(0, place).trimEnd()
  const last = above.lastIndexOf('\n') + 1
  const line = above.slice(last).replace(/^[#*\s]+/, '').replace(/(?<!\*)\*+$/, '').trimEnd()
  const below = text.slice(place + written.length)
  const namesExercises = FIRST_NUMBER.test(below) && NUMBERED.test(above) // "二、根据词汇表完成句子"
  const name = !namesExercises && isName(line, above) ? line : ''
  /** Whether the table may be the answer to the line above it: "1.什么是要约？", "答案：". */
  const mayAnswer = ASKS.test(numberOf(line)?.text ?? line) || ANSWER_HEADING.test(line)
  return { above: `${name ? above.slice(0, last) : above}\n`, name, mayAnswer, isInQuestion: !name && NUMBERED.test(above), below }
}
