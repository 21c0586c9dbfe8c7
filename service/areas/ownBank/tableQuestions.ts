/** The questions of a sheet: a row that names the columns, then a question a row. */
import type { DraftQuestion } from '@/api/question'
import { OPTION_LETTERS } from '@/api/readQuestions'
import type { WrittenQuestion } from './documentReader/answers'
import { isHeading } from './documentReader/lines'
import { numberOf } from './documentReader/numbers'
import { cutOptions } from './documentReader/options'
import { questionsFrom } from './documentReader/questions'

const TITLE_COLUMN = /^(题目|题干|试题|问题)(?!类型|序号|编号|难度|分|答案|解析)/
const ANSWER_COLUMN = /^(?:(?:正确|参考|标准|试题)?(答案\d*)|正确选项)$/
const OPTION_COLUMNS = [...OPTION_LETTERS].map((letter, at) =>
  new RegExp(`^(?:(?:备?选项|(?:备选)?答案(?:选项)?)?\\s*${letter}\\s*(?:选项)?|选项\\s*(?:${at + 1}|${'一二三四五六七八九'[at]}))$`))

const has = (name: RegExp, cells: string[]) => cells.some(cell => name.test(cell))
const isHead = (cells: string[]) => has(TITLE_COLUMN, cells) && (has(ANSWER_COLUMN, cells) || has(OPTION_COLUMNS[0], cells))

/** The names of columns are often spaced out: "题  目". */
const withoutSpaces = (cell: string) => cell.replace(/\s/g, '')

const BETWEEN_OPTIONS = ['\n', '|', ';', '；']

function optionsIn(cell: string): string[] {
  const { options } = cutOptions(cell)
  return options.length ? options : cell.split(BETWEEN_OPTIONS.find(sign => cell.includes(sign)) ?? '\n')
}

function questionsBelow(head: string[], rows: string[][]): WrittenQuestion[] {
  const column = (name: RegExp) => head.findIndex(cell => name.test(cell))
  const [titles, analysis] = [column(TITLE_COLUMN), column(/(?:解析|说明|解释)$/)]
  const allOptions = column(/^(?:选项(?:内容)?|备选(?:答案|项))$/)
  const optionColumns = OPTION_COLUMNS.map(column)
  const answerMarkers = head.map(cell => ANSWER_COLUMN.test(cell) ? cell.match(ANSWER_COLUMN)![1] ?? '答案' : '')

  return rows.filter(cells => cells[titles] && (cells.filter(Boolean).length > 1 || !isHeading(cells[titles]))).map((cells, place) => {
    const given = cells[allOptions] ? optionsIn(cells[allOptions]) : optionColumns.map(at => cells[at] ?? '')
    const number = numberOf(cells[titles])
    const written = number?.value === place + 1 ? number.text : cells[titles]
    const { title, options } = given.some(Boolean) ? { title: written, options: given } : cutOptions(written)
    const answers = cells.flatMap((cell, at) => cell && answerMarkers[at] ? { marker: answerMarkers[at], text: cell } : [])
    const answer = answers.map(({ marker, text }) => marker === '答案' ? text : `${marker}：${text}`).join('\n')
    return { title, options, answer, explanation: cells[analysis] ?? '' }
  })
}

/** Each part of a sheet may name its own columns. */
export function tableQuestions(sheet: string[][]): DraftQuestion[] {
  const rows = sheet.map(cells => isHead(cells.map(withoutSpaces)) ? cells.map(withoutSpaces) : cells)
  const heads = rows.flatMap((cells, at) => isHead(cells) ? [at] : [])
  return questionsFrom(heads.flatMap((at, place) => questionsBelow(rows[at], rows.slice(at + 1, heads[place + 1]))))
}
