/** The parts of a document. Questions and the entries in a list of answers have the same shape. */
import type { Line } from './lineTypes'

/** A heading such as "二、判断题". */
export interface Heading {
  /** "二" in "二、判断题", or a name such as "第二章". */
  numeral?: string
  /** The type of questions, such as "判断". In a heading without a type, all of its words. */
  type: string
}

/** A question, or an entry in a list of answers. */
export interface Item {
  number: number
  /** The way in which the number is written, from `numbers.ts`. */
  way: string
  /** The type in the heading of its section. */
  type?: string
  /** The lines of the question. In a list of answers, the lines of the answer. */
  stem: string[]
  answer: string[]
  explanation: string[]
  hasOptions: boolean
  /** The number of the last point inside this item. 0 if it has no numbered points. */
  lastPoint: number
  shared?: SharedText
}

/** A text that belongs to several questions, such as a case. */
export interface SharedText {
  lines: string[]
  /** The numbers of its questions. */
  first: number
  last: number
  /** Whether the document says that the text is shared. Otherwise a short text is taken for an instruction. */
  isSure: boolean
  /** The last question above the text. */
  above?: Item
}

/** The place of each kind of heading in `headings`. */
export const LEVEL = { chapter: 0, section: 1, case: 2 }

/** Items with the same headings, whose numbers don't repeat. */
export interface Section {
  headings: (Heading | undefined)[]
  /** The text before the first item. In a list of answers, it contains answers without numbers. */
  text: SharedText
  items: Item[]
  /** The items by their numbers. */
  numbers: Map<number, Item>
  /** The way in which the items are numbered. */
  way: string
  /** Whether the section only explains the answers of another list. */
  explains: boolean
}

/** Sections of questions (`asked`), and of the list of answers after them (`given`). */
export interface Part { asked: Section[], given: Section[] }

const NUMERALS = '一 二 三 四 五 六 七 八 九 十 | I II III IV V VI VII VIII IX X | 1 2 3 4 5 6 7 8 9 10'.split(' ')
/** Returns "一" for the heading "二、判断题". */
export const numeralBefore = ({ numeral = '' }: Pick<Line, 'numeral'>) => NUMERALS[NUMERALS.indexOf(numeral) - 1] ?? ''

/** Finds the same type in different names, such as "单选" and "单项选择题". */
const TYPE = /配伍|辨析|单|多|判断|是非|完[形型]|填空|简|问答|论述|计算|综合|案例|材料|阅读|不定|名词|书面表达|作文|选/

export const headingOf = ({ numeral, written }: Line): Heading =>
  ({ numeral, type: written.match(TYPE)?.[0] ?? written.replace(/^（?[一二三四五六七八九十]+[、．.）]|[(（].*|[^\w\u4E00-\u9FFF]/g, '') })

/** Whether a section can belong to these headings. They are compared by their types if one has no numeral. A missing heading fits any. */
export const isBelow = ({ headings }: Section, others: Section['headings']) => others.every((other, level) => {
  const own = headings[level]
  return !own || !other || (own.numeral && other.numeral ? own.numeral === other.numeral : own.type === other.type)
})

/** Whether a section belongs to these headings, and really has the last one. */
export const hasHeadings = (section: Section, headings: Section['headings']) => !!section.headings[headings.length - 1] && isBelow(section, headings)
