/** The questions in an uploaded document. */
import type { DraftQuestion } from '@/api/question'
import { OPTION_LETTERS, questionFrom, readQuestions } from '@/api/readQuestions'
import { readDocument } from '../../documents/readDocument'

const TITLE_COLUMN = /^(题目|题干)/
const ANSWER_COLUMN = /^(?:正确|参考)?(答案\d*)$/

/** Such as "二、多项选择题（每题2分）". */
const SECTION_HEADING = /^[^\S\n]*[一二三四五六七八九十]+、.{0,6}题.*$/gm

const isQuestion = ({ option, strAnswerList }: DraftQuestion) => !!(option ?? strAnswerList)

/** A sheet like the template: a row that names the columns, then a question a row. */
function tableQuestions(rows: string[][]): DraftQuestion[] {
  const headAt = rows.findIndex(cells => [TITLE_COLUMN, ANSWER_COLUMN].every(name => cells.some(cell => name.test(cell))))
  if (headAt < 0) return []

  const head = rows[headAt]
  const column = (name: RegExp) => head.findIndex(cell => name.test(cell))
  const [title, analysis] = [column(TITLE_COLUMN), column(/解析$/)]
  const options = [...OPTION_LETTERS].map(letter => column(new RegExp(`^(选项)?\\s*${letter}$`)))
  const answerMarkers = head.map(cell => cell.match(ANSWER_COLUMN)?.[1])

  return rows.slice(headAt + 1).filter(cells => cells[title]).map(cells => questionFrom({
    title: cells[title],
    options: options.map(at => cells[at] ?? ''),
    answer: cells.map((cell, at) => cell && answerMarkers[at] ? `${answerMarkers[at]}：${cell}` : '').join(''),
    analysis: cells[analysis] ?? '',
  }))
}

/** What stands before the first question is the document's heading. */
function textQuestions(text: string): DraftQuestion[] {
  const pieces = readQuestions(text.replace(SECTION_HEADING, ''))
  const first = pieces.findIndex(isQuestion)
  return first < 0 ? [] : pieces.slice(Math.min(first, 1))
}

/** None for a document that can't be read, or in which nothing has options or an answer. */
export async function documentQuestions(bytes: Buffer): Promise<DraftQuestion[]> {
  const { text = '', sheets = [] } = await readDocument(bytes) ?? {}
  const inTables = sheets.flatMap(tableQuestions)
  return inTables.length ? inTables : textQuestions(text)
}
