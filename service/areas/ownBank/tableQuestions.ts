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
import { namedColumns, withNames, withTitle } from './tableColumns'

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
    answer: isJudgement && !cut.options.length ? answer.replace(/^[1○]$/, '对').replace(/^0$/, '错') : answer,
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
const caseIn = (text: string) => /[，。,.]/.test(text) && isMaterial(text) && !/说明|注意|请|部门|考[试核]|题库/.test(text) ? text : ''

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

/** The questions below the names of the columns, and below the heading above these names. */
function questionsBelow(columns: Column[], sheet: string[][], heading: string): WrittenQuestion[] {
  const entries: Entry[] = []
  const titleAt = columns.find(({ holds }) => holds === 'title')!.at
  const cases = cellsOf(sheet, columns).shared
  const areRepeated = cases.some((text, at) => text && text === cases[at - 1]) // then an empty cell means that there is no case
  const groups = columns.filter(({ holds }) => holds === 'group').map(({ at }) => at)
  const sections = groups.filter(at => standTogether(sheet.map(row => row[at]).filter(Boolean)))
  const sharedOptions = columns.filter(({ at, holds }) => holds === 'option' && at < titleAt).map(({ at }) => at)
  /** The columns in which an empty cell means the same as above. */
  const continued = new Set([...groups, ...sharedOptions])
  let above: string[] = []
  let shared = caseIn(heading)
  for (const row of sheet) {
    const cells = cellsOf([row], columns)
    const isBeforeTitle = row.slice(0, titleAt).some(Boolean)
    const across = textAcross(row)
    if (across && (isBeforeTitle || isHeading(across))) {
      heading = across
      shared = caseIn(heading)
      continue
    }
    if (!entries.length && isRemark(row, cells)) continue

    const full = row.map((cell, at) => cell || (continued.has(at) && above[at]) || '')
    const isNewSection = sections.some(at => above[at] && full[at] !== above[at])
    const answeredCase = !textOf(cells.title) && textOf(cells.answer) && textOf(cells.shared) // a question of its own
    if (areRepeated || isNewSection || answeredCase) shared = ''
    if (!answeredCase) shared = textOf(cells.shared) || shared
    above = full
    const title = textOf(cells.title) || answeredCase
    if (title) entries.push({ title, rows: [full], isJudgement: [heading, ...groups.map(at => full[at])].some(text => /判断|是非/.test(text)), shared })
    else if (!isBeforeTitle && !(textOf(cells.option) && textOf(cells.answer))) entries.at(-1)?.rows.push(row)
  }
  return withoutNumbers(entries).map(entry => writtenQuestion(entry, cellsOf(entry.rows, columns)))
}

const DIGIT = /[1-9①-⑨]/g
const placeOf = (digit: string) => Number(digit.normalize('NFKC')) - 1

/** Replaces answers such as "3" and "1,2,4" by letters, unless they can be both the numbers and the texts of options. */
function withLetters(questions: WrittenQuestion[]): WrittenQuestion[] {
  const choices = questions.filter(({ options, answer }) => options.length && answer && !verdictIn(answer))
  const areNumbers = choices.every(({ options, answer }) => /^[\d①-⑨\s,，、;；|]+$/.test(answer) && answer.match(DIGIT)?.every(digit => options[placeOf(digit)]))
  const areTexts = choices.every(({ options, answer }) => options.includes(answer) || lettersOf(answer, options) !== answer)
  if (areNumbers === areTexts) return questions

  const lettersOfAll = ({ options, answer }: WrittenQuestion) => areNumbers
    ? answer.replace(DIGIT, digit => OPTION_LETTERS[placeOf(digit)])
    : answer.replace(/^\d+$/, text => OPTION_LETTERS[options.indexOf(text)] ?? text)
  return questions.map(question => question.options.length ? { ...question, answer: lettersOfAll(question) } : question)
}

const headsIn = (sheet: string[][]) => sheet.flatMap((cells, at) => namedColumns(cells).length ? at : [])

/** Each part of a sheet can name its own columns. */
export function tableQuestions(written: string[][]): DraftQuestion[] {
  const sheet = [() => written, withTitle, withNames].map(named => named(written)).find(rows => headsIn(rows).length) ?? []
  return questionsFrom(withLetters(headsIn(sheet).flatMap((at, place, heads) =>
    namedColumns(sheet[at]).flatMap(columns => questionsBelow(columns, sheet.slice(at + 1, heads[place + 1]), textAcross(sheet[at - 1]))))))
}
