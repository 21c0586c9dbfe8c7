/** Finds the titles of papers. */
import { chinese } from '../../../documents/wordText'
import { isHeadingLine } from './followingLines'
import type { Line } from './lineTypes'
import { pattern } from './pattern'
import { ONLY_ANSWERS } from './shortAnswers'
import { ANSWER_WORD, CHINESE_NUMBER, PAPER } from './words'

/** The topic behind a number: " 集合" in "练习一 集合". */
export const TOPIC = pattern`(?<=(${CHINESE_NUMBER}|\d)\S{0,4})[\s：][^。；]*$`
/** What can stand behind a name: a topic, or a remark in brackets. */
const REMARK = pattern`${TOPIC}|(?<=.)（(?!(${CHINESE_NUMBER}|\d+)）)[^（）]*）|：$`

const WORDLESS = new RegExp(pattern`^附(件|录)?[：\s]|${ANSWER_WORD}(如下|要点|[及与和、]?(评分)?(标准|细则|参考|解析|详解|解答))?|[^\p{L}\p{N}]`, 'gu')
/** The text by which titles are compared: "练习一" for "《练习1》参考答案：". */
export const nameOf = (written: string) =>
  written.normalize('NFKC').replace(WORDLESS, '').replace(/(?<!\d)\d\d?(?!\d)/g, digits => chinese(Number(digits)))
/** The title without its topic, with 1 for any number: "练习1" for "练习二 用电". */
export const formOf = ({ written }: Line) => nameOf(written.replace(REMARK, '')).replace(/[\dA-Z一二三四五六七八九十甲乙丙丁]+/g, '1')
/** "练习1" for "安全练习一" and "消防练习二". */
const endOf = (title: Line) => formOf(title).slice(-3)

/** Whether the line can be a title: short, and not a sentence. */
export function mayBeTitle(line: Line): boolean {
  const { kind, written, numeral } = line
  const isNamed = kind === 'maybeHeading' ? !numeral : ['text', 'chapter', 'answers'].includes(kind)
  return isNamed && nameOf(written) !== '' && /^[^。；？！:：]{1,40}$/.test(written.replace(REMARK, ''))
}

/** Answers without numbers: "ABBA" or "略". */
export const hasOnlyAnswers = ({ kind, text }: Line) => (kind === 'text' || kind === 'answer') && (ONLY_ANSWERS.test(text) || text === '略')

/** Finds the titles of papers above their questions. */
export class TitleFinder {
  private readonly titles: Line[]
  private readonly forms: Set<string>
  /** The words of titles that come again: the first line of the document, and the names above answers. */
  private readonly known: Set<string>
  /** The numerals of the headings above the first question. Another paper begins with one of them again. */
  private readonly firstNumerals: (string | undefined)[]

  /** `top` are the lines above the first question of the document. */
  constructor(lines: Line[], top: Line[]) {
    this.titles = top.filter(mayBeTitle)
    this.forms = new Set(this.titles.map(endOf))
    this.firstNumerals = top.filter(isHeadingLine).map(({ numeral }) => numeral)
    const list = lines.findIndex(({ kind }) => kind === 'answers')
    const below = list < 0 ? [] : lines.slice(list)
    const beginsAnswers = (line?: Line) => !!line && (line.number?.value === 1 || hasOnlyAnswers(line))
    const names = below.filter((line, at) => mayBeTitle(line) && beginsAnswers(below[at + 1]))
    this.known = new Set([...top.slice(0, 1), ...names].map(({ written }) => nameOf(written)).filter(Boolean))
  }

  /** Whether the line has the form of the first title: "练习二" below "练习一". */
  readonly isAlike = (line: Line) => mayBeTitle(line) && this.forms.has(endOf(line))

  /** Whether the heading can't be the first of a paper: "二、阅读理解". */
  private readonly isLater = (line: Line) =>
    isHeadingLine(line) && this.firstNumerals.length > 0 && !this.firstNumerals.includes(line.numeral)

  /** Whether the first section of a paper begins: "一、选择题". */
  private readonly isFirst = ({ kind, numeral }: Line) => kind === 'section' && !!numeral && this.firstNumerals.includes(numeral)

  /** The place of the title of a new paper, or -1. Below a list of answers, a paper can begin without a title. */
  placeIn(above: Line[], isQuestion: boolean, isBelowList: boolean): number {
    const firstLaterHeading = above.findIndex(this.isLater)
    const lastLaterHeading = above.findLastIndex(this.isLater)
    const lastHeading = above.findLastIndex(isHeadingLine)
    const hasSectionBelow = above.slice(lastLaterHeading + 1).some(line => isHeadingLine(line) && line.kind !== 'case')
    if (above[lastLaterHeading]?.kind === 'section' && !hasSectionBelow) return -1 // what stands below "二、阅读理解" is the title of a text

    const isKnown = ({ written }: Line) => this.known.has(nameOf(written))
    const isText = (at: number) => above[at - 1]?.kind === 'case' // "乙公司的业务：" below "（二）"
    const mayBegin = (line: Line, at: number) => isHeadingLine(line) || ((mayBeTitle(line) || isKnown(line)) && !isText(at))
    const candidates = above.flatMap((line, at) => at >= firstLaterHeading && mayBegin(line, at) ? { line, at } : [])
    return candidates.find(({ line, at }, place) => {
      const next = candidates[place + 1]?.line
      const isPaper = PAPER.test(line.written) && (line.isApart || at < lastHeading) // "期末试卷" below a blank line or above a heading
      const isTopic = line.isApart && this.titles.length > 0 && (next ? isHeadingLine(next) : isQuestion) // "用电安全", directly above a heading or a question
      const hasNoTitle = isBelowList && isQuestion && this.isFirst(line)
      return hasNoTitle || isKnown(line) || this.isAlike(line) || (mayBeTitle(line) && (isPaper || isTopic))
    })?.at ?? -1
  }
}
