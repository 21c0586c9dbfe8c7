/** The questions of a sheet. `tableColumns.ts` tells what its columns hold. */
import type { DraftQuestion } from '@/api/question'
import { OPTION_LETTERS } from '@/api/readQuestions'
import type { WrittenQuestion } from './documentReader/answers'
import { lettersOf, verdictIn } from './documentReader/answers'
import { ANSWER, marked } from './documentReader/lineKinds'
import { isHeading } from './documentReader/lines'
import { numberOf } from './documentReader/numbers'
import { cutOptions } from './documentReader/options'
import { isMaterial, questionsFrom } from './documentReader/questions'
import { ONLY_ANSWERS } from './documentReader/shortAnswers'
import type { Column, Content } from './tableColumns'
import { namedColumns, withNames } from './tableColumns'

/** The cells of a question, by what their columns hold. */
type Cells = Record<Content, string[]>

function cellsOf(rows: string[][], columns: Column[]): Cells {
  const cells: Cells = { title: [], shared: [], option: [], answer: [], blank: [], tick: [], verdict: [], explanation: [], group: [] }
  for (const row of rows) {
    for (const { at, name, holds } of columns) if (holds) cells[holds].push(holds === 'verdict' && row[at] ? name : row[at] ?? '')
  }
  return cells
}

/** The signs between options in one cell. For another sign, add it here. */
const BETWEEN_OPTIONS = [/\n/, /[$#@&^~|;；]{2,}/, /[|┋]/, /[;；]/, /#/]

function cutCell(cell: string): string[] {
  const separator = BETWEEN_OPTIONS.find(sign => sign.test(cell))
  const { options } = cutOptions(cell, !!separator) // the letters in "A型；B型" are no marks
  const [weak = '\n', another] = new Set(cell.match(/[、，,/\s]/g)) // in "5km/h 10km/h", it isn't clear which sign separates
  return options.length ? options : cell.split(separator ?? (another ? '\n' : weak)).map(text => text.trim()).filter(Boolean)
}

const LETTER = /^[(（]?([A-I])[)）\s.．、:：]+/

function optionsIn(cells: string[]): string[] {
  const options = cells.filter(Boolean).length > 1 ? cells : cutCell(cells.join(''))
  const areLettered = options.every((text, at) => !text || text.match(LETTER)?.[1] === OPTION_LETTERS[at])
  return areLettered ? options.map(text => text.replace(LETTER, '')) : options
}

const textOf = (cells: string[]) => cells.filter(Boolean).join('\n')

const TICK = /^(?:[√✓✔☑是对1YT]|正确|yes|true)$/i
/** "答案：B", "选项B" */
const ANSWER_MARK = new RegExp(`^(?:${marked(ANSWER)}|选项?(?=\\s?[A-I\\d]+$))\\s*`)

function answerIn({ answer, verdict, tick, blank }: Cells): string {
  const ticked = tick.map((mark, at) => TICK.test(mark) ? OPTION_LETTERS[at] : '').join('')
  const blanks = blank.map((word, at) => word && `答案${at + 1}：${word}`)
  return textOf([...answer, ...verdict, ticked, ...blanks]).replace(ANSWER_MARK, '').replaceAll('┋', '、')
}

interface Entry {
  title: string
  /** The row of the question, and the rows below it that continue its options or its answer. */
  rows: string[][]
  isJudgement: boolean
  /** The text that the question shares with others. */
  shared: string
}

function writtenQuestion({ title, isJudgement, shared }: Entry, cells: Cells): WrittenQuestion {
  const given = optionsIn(cells.option)
  const cut = given.length ? { title, options: given } : cutOptions(title)
  const answer = answerIn(cells)
  return {
    type: isJudgement ? '判断' : '',
    title: textOf([shared, cut.title]),
    options: cut.options,
    answer: isJudgement && !cut.options.length ? answer.replace(/^1$/, '对').replace(/^0$/, '错') : answer,
    explanation: textOf(cells.explanation),
  }
}

/** Removes the numbers of the questions, as in "1.甲". */
function withoutNumbers(entries: Entry[]): Entry[] {
  const numbers = entries.map(({ title }) => numberOf(title))
  const areNumbered = numbers[0]?.value === 1 && 2 * numbers.filter(number => number && !number.isDecimal).length > numbers.length
  return areNumbered ? entries.map((entry, at) => ({ ...entry, title: numbers[at]?.text || entry.title })) : entries
}

/** Whether a row at the top of a template gives an example, or explains the columns: several cells say how to fill them in. */
function isRemark(row: string[], { title, group, answer }: Cells): boolean {
  const isExample = [...title, ...group].some(text => /^[(（【]?(?:示例|例[:：])/.test(text))
  const explained = row.filter(text => /[必选不]填|填[写字\dA]|[可留]空|不超过|最多|分隔/.test(text))
  return isExample || (explained.length > 2 && !ONLY_ANSWERS.test(textOf(answer)))
}

/** The text if it is a case or a passage, and neither a heading nor a notice: "请各部门于周五前完成。" */
const caseIn = (text: string) => /[，。,.]/.test(text) && isMaterial(text) && !/^.{0,9}(?:说明|注意|要求)|请/.test(text) ? text : ''

/** The only text of a row that stands across the table. */
function textAcross(row: string[] = []): string {
  const [first = '', another] = row.filter(Boolean)
  return another ? '' : first
}

/** Whether equal texts stand together, as the types do in a sheet that is sorted by type. */
function standTogether(texts: string[]): boolean {
  const changes = texts.filter((text, at) => text !== texts[at - 1])
  return new Set(changes).size === changes.length
}

/** The questions below the names of the columns. An empty cell for the type, the chapter or the case means the same as above. */
function questionsBelow(columns: Column[], sheet: string[][], passage: string): WrittenQuestion[] {
  const entries: Entry[] = []
  const titleAt = columns.find(({ holds }) => holds === 'title')?.at
  const cases = cellsOf(sheet, columns).shared
  const areRepeated = cases.some((text, at) => text && text === cases[at - 1]) // then an empty cell means that there is no case
  const groups = columns.filter(({ holds }) => holds === 'group').map(({ at }) => at)
  const sections = groups.filter(at => standTogether(sheet.map(row => row[at]).filter(Boolean)))
  /** The last type and chapter, at the places of their columns. */
  const above: string[] = []
  let shared = passage
  for (const row of sheet) {
    const cells = cellsOf([row], columns)
    const title = textOf(cells.title)
    const isBeforeTitle = row.slice(0, titleAt).some(Boolean)
    const across = textAcross(row)
    if (across && (isBeforeTitle || isHeading(across))) {
      shared = caseIn(across)
      continue
    }
    if (!entries.length && isRemark(row, cells)) continue

    const isNewSection = sections.some(at => row[at] && above[at] && row[at] !== above[at])
    if (areRepeated || isNewSection) shared = ''
    shared = textOf(cells.shared) || shared
    for (const at of groups) above[at] = row[at] || above[at]
    if (title) entries.push({ title, rows: [row], isJudgement: groups.some(at => /判断|是非/.test(above[at])), shared })
    else if (!isBeforeTitle && !(textOf(cells.option) && textOf(cells.answer))) entries.at(-1)?.rows.push(row)
  }
  return withoutNumbers(entries).map(entry => writtenQuestion(entry, cellsOf(entry.rows, columns)))
}

/** Replaces answers such as "3" and "1,2,4" by letters, unless they can be both the numbers and the texts of options. */
function withLetters(questions: WrittenQuestion[]): WrittenQuestion[] {
  const choices = questions.filter(({ options, answer }) => options.length && answer && !verdictIn(answer))
  const areNumbers = choices.every(({ options, answer }) => /^[\d\s,，、;；|]+$/.test(answer) && answer.match(/\d/g)?.every(digit => options[Number(digit) - 1]))
  const areTexts = choices.every(({ options, answer }) => options.includes(answer) || lettersOf(answer, options) !== answer)
  if (areNumbers === areTexts) return questions

  const lettersOfAll = ({ options, answer }: WrittenQuestion) => areNumbers
    ? answer.replace(/\d/g, digit => OPTION_LETTERS[Number(digit) - 1])
    : answer.replace(/^\d+$/, text => OPTION_LETTERS[options.indexOf(text)] ?? text)
  return questions.map(question => question.options.length ? { ...question, answer: lettersOfAll(question) } : question)
}

const headsIn = (sheet: string[][]) => sheet.flatMap((cells, at) => namedColumns(cells).length ? at : [])

/** Each part of a sheet can name its own columns. */
export function tableQuestions(written: string[][]): DraftQuestion[] {
  const sheet = headsIn(written).length ? written : withNames(written)
  return questionsFrom(withLetters(headsIn(sheet).flatMap((at, place, heads) =>
    namedColumns(sheet[at]).flatMap(columns => questionsBelow(columns, sheet.slice(at + 1, heads[place + 1]), caseIn(textAcross(sheet[at - 1])))))))
}
