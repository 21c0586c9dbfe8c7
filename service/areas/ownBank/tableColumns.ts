/** Tells what the columns of a sheet hold. */
import { OPTION_LETTERS } from '@/api/readQuestions'
import { isHeading } from './documentReader/lines'
import { ONLY_ANSWERS } from './documentReader/shortAnswers'

/** The names that people give to columns. For another name, add it here. If a name fits several rows, the first one counts. */
const NAMES = {
  /** A text that several questions share. */
  shared: /^(?:(?:共[用享]|大题|主)题干|(?:阅读|背景|案例)?(?:材料|资料|短文|案例|病例|背景)|passage|case)(?:内容|描述)?$/i,
  answer: /^(?:(?:正确|参考|标准|试题|题目)?(?:答案(?:要点|内容|序号|字母|[及和与]?解析)?|答复|回答|解答)|答|标答|正确(?:答案)?选?项|标准话术|(?:correct)?(?:answers?|ans|option)|释义|定义|含义|中文(?:意思|释义)?|meaning|下句|谜底)$/i,
  /** The answer to one of several blanks. */
  blank: /^(?:正确|参考)?答案\d$/,
  /** One option, with its letter or number in the group, or all options. */
  option: /^(?![^A-I]?$)(?:(?!.*[你您我生员]).{0,4}选项|选择项?|备选(?:项|答案)?|答案|options?|choices?|answer)?(?:内容)?([A-I1-9一二三四五六七八九]?)(?:选?项|内容)?$/i,
  /** Marks the right options, each in a column or a row of its own. */
  tick: /^是否为?(?:正确|答案)/,
  /** The answer is the name of the column that has a mark. */
  verdict: /^(?:对|错|正确|错误)$/,
  explanation: /(?:解析|[详讲]解|分析|说明|解释|依据|技巧|思路|备注|出处|来源|例句|评分(?:标准|要点))(?:内容)?$|^(?:explanation|rationale|remarks?)$/i,
  title: /^.{0,2}(?:题目|题干|试题|问题|考题|提问)(?:内容|描述|名称|标题|正文|文本)?$|^(?:[题问]|(?:考核)?内容|question(?:text|title|content)?|stem|单词|词语|术语|word|上句|谜面)$/i,
  type: /题型|类型$|type$/i,
  chapter: /章|节$|模块|单元|科目|类别|分类|专业/,
}
type Content = keyof typeof NAMES
const CONTENTS = Object.keys(NAMES) as Content[]

export interface Column { at: number, name: string, holds?: Content }

/** Names can have marks, remarks and translations: "*题 干（必填）", "题目 Question", "答案：多选题填ABC". */
const nameOf = (cell: string) => cell.normalize('NFKC')
  .replace(/(?<=[\u4E00-\u9FFF][A-I]?)[\s/]+[a-z]{3}.*|(?<=\S)\s*[-—–:].*/is, '')
  .replace(/\([^()]{2,}\)|[[【][^[\]【】]{2,}[\]】]|必填|选填|[^\w\u4E00-\u9FFF]/g, '')

const letterOf = ({ name }: Column) => name.match(NAMES.option)?.[1].toUpperCase() ?? ''
const placeOf = (column: Column) => `${OPTION_LETTERS}123456789一二三四五六七八九`.indexOf(letterOf(column)) % OPTION_LETTERS.length

/**
 * The columns that a row names, with the options in their order. None if the row names no title, or nothing that can hold an
 * answer. Several lists if questions stand side by side: "题目 答案 题目 答案".
 */
export function namedColumns(cells: string[]): Column[][] {
  const columns: Column[] = []
  for (const [at, cell] of cells.entries()) {
    const name = nameOf(cell)
    const holds = CONTENTS.find(content => NAMES[content].test(name))
    const before = columns.at(-1)
    const isMerged = !cell && before?.holds === 'option' && !letterOf(before) // "选项" above several columns
    if (holds === 'title' && before?.holds === 'title') before.holds = 'shared' // "题干 问题"
    columns.push(isMerged ? { ...before, at } : { at, name, holds })
  }
  const choices = columns.filter(({ holds }) => holds === 'option' || holds === 'verdict')
  const isAnswerable = choices.length > 1 || columns.some(({ holds }) => holds === 'answer' || holds === 'blank') // a single "A" is an answer, not a name
  const titleName = columns.find(({ holds }) => holds === 'title')?.name
  const titles = columns.flatMap(({ name }, at) => isAnswerable && name === titleName ? at : [])
  return titles.map((at, place) => columns.slice(place && at, titles[place + 1]).toSorted((one, other) => placeOf(one) - placeOf(other)))
}

/** The cells of a question, by what their columns hold. */
export type Cells = Record<Content, string[]>

export const cellsOf = (rows: string[][], columns: Column[]) => Object.fromEntries(CONTENTS.map(content => [content, rows.flatMap(cells =>
  columns.filter(({ holds }) => holds === content).map(({ at, name }) => content === 'verdict' && cells[at] ? name : cells[at] ?? ''))])) as Cells

/** The place of the answer in a row without names. */
const answerIn = (cells: string[]) => cells.findLastIndex(cell => ONLY_ANSWERS.test(cell))

/** Names the columns of a sheet without names, if its rows have a title, at least two options and the letters of the answer. */
export function withNames(sheet: string[][]): string[][] {
  const rows = sheet.filter(cells => cells.filter(Boolean).length > 3)
  const textsAt = (at: number) => rows.map(cells => cells[at] ?? '')
  const [first = []] = rows
  const title = first.findIndex((_, at) => !textsAt(at).every(text => /^(?:[\w-]*\d)?$/.test(text) || isHeading(text))) // behind numbers and types
  if (answerIn(first) < title + 3 || ONLY_ANSWERS.test(first[title + 1])) return []
  if (textsAt(title).join('').length <= textsAt(title + 1).join('').length) return [] // probably a subject in front of the title

  return [['题目', '答案', '解析', ...OPTION_LETTERS], ...sheet.slice(sheet.indexOf(first)).map((cells) => {
    const answer = answerIn(cells) < 0 ? cells.length : answerIn(cells)
    return [cells[title], cells[answer], cells[answer + 1], ...cells.slice(title + 1, answer)].map(cell => cell ?? '')
  })]
}
