/** The questions in an uploaded document. */
import { MOST_QUESTIONS } from '@/api/ownBank'
import type { DraftQuestion } from '@/api/question'
import { ANALYSIS, cutBefore, OPTION_LETTERS, questionFrom, readQuestions, WORD_JOINER } from '@/api/readQuestions'
import type { DocumentContent } from '../../documents/contentOf'
import { readApart } from '../../documents/readApart'
import { inFixedForm, withPlainVerdict } from './fixedForm'
import { withPlainOptions } from './plainOptions'

/** No more is read of a text. */
const MOST_CHARACTERS = 1000 * MOST_QUESTIONS
const MOST_NUMBERS = 30 * MOST_QUESTIONS
const NUMBER = /[\d０-９][^\S\n]?[.．、|)）题]/g

const TITLE_COLUMN = /^(题目|题干|试题|问题)(?!类型|序号|编号|难度|分|答案|解析)/
const ANSWER_COLUMN = /^(?:正确|参考|标准|试题)?(答案\d*)$/

const ANSWER_LINE = /^[^\S\n]*答案1?[:：]/gm

const withoutJoiners = (question: DraftQuestion): DraftQuestion => JSON.parse(JSON.stringify(question).replaceAll(WORD_JOINER, ''))

const isQuestion = ({ option, strAnswerList }: DraftQuestion) => !!(option ?? strAnswerList)

/** The texts in a cell that holds all options. */
const optionsIn = (cell: string) => withPlainOptions(cell).split(/(?<![A-Z])[A-I]、/).slice(1)

/** A sheet like the template: a row that names the columns, then a question a row. */
function tableQuestions(rows: string[][]): DraftQuestion[] {
  const headAt = rows.findIndex(cells => [TITLE_COLUMN, ANSWER_COLUMN].every(name => cells.some(cell => name.test(cell))))
  if (headAt < 0) return []

  const head = rows[headAt]
  const column = (name: RegExp) => head.findIndex(cell => name.test(cell))
  const [title, analysis] = [column(TITLE_COLUMN), column(/解析$/)]
  const allOptions = column(/^选项(内容)?$/)
  const options = [...OPTION_LETTERS].map(letter => column(new RegExp(`^(选项)?\\s*${letter}\\s*(选项)?$`)))
  const answerMarkers = head.map(cell => cell.match(ANSWER_COLUMN)?.[1])

  return rows.slice(headAt + 1).filter(cells => cells[title]).map((cells) => {
    const written = cells.map((cell, at) => cell && answerMarkers[at] ? `${answerMarkers[at]}：${cell}` : '').join('')
    const [answer, explanation] = cutBefore(withPlainVerdict(written), ANALYSIS)
    return questionFrom({
      title: cells[title],
      options: cells[allOptions] ? optionsIn(cells[allOptions]) : options.map(at => cells[at] ?? ''),
      answer,
      analysis: explanation.replace(ANALYSIS, '') + (cells[analysis] ?? ''),
    })
  })
}

function readablePart(text: string) {
  const beginning = text.slice(0, MOST_CHARACTERS)
  let numbers = 0
  for (const { index } of beginning.matchAll(NUMBER)) {
    if (++numbers > MOST_NUMBERS) return beginning.slice(0, index)
  }
  return beginning
}

/** Questions without numbers would end up in one; so do those of an old Word file, whose automatic numbers can't be read. */
const haveRunTogether = (pieces: DraftQuestion[], text: string) => (text.match(ANSWER_LINE)?.length ?? 0) > 2 * pieces.length

/** What stands before the first question is the document's heading. */
function textQuestions(whole: string): DraftQuestion[] {
  const part = readablePart(whole)
  const text = inFixedForm(part)
  const pieces = readQuestions(text, 2 * MOST_QUESTIONS)
  if (pieces.length <= MOST_QUESTIONS && haveRunTogether(pieces, text)) return []
  if (part.length < whole.length) return pieces.length > MOST_QUESTIONS ? pieces : []

  const first = pieces.findIndex(isQuestion)
  return first < 0 ? [] : pieces.slice(Math.min(first, 1))
}

/** None for a document that can't be read whole, or in which nothing has options or an answer. */
export function questionsIn({ text, sheets = [] }: DocumentContent): DraftQuestion[] {
  const inTables = sheets.flatMap(tableQuestions)
  return (inTables.length ? inTables : textQuestions(text)).map(withoutJoiners)
}

const READER = new URL('questionReader.ts', import.meta.url)

export const documentQuestions = async (bytes: Buffer, place?: string) => await readApart<DraftQuestion[]>(READER, bytes, place) ?? []
