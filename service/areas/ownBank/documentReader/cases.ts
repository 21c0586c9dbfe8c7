/** Finds cases: texts with several questions. */
import { isHeadingLine } from './followingLines'
import { isInstruction, isMaterial } from './instructions'
import type { Line } from './lineTypes'
import { asText } from './lineTypes'
import { INNER_WAYS } from './numbers'
import { beginsOptions, holdsOptions, isOption } from './options'
import { pattern } from './pattern'
import { numeralBefore } from './sections'
import { CHINESE_NUMBER, REQUEST } from './words'

/** "（二）某工程" and "第二题（20分）某工程" begin a case if "问题：" follows. */
const NAME = pattern`^(（(?<numeral>${CHINESE_NUMBER})）|第(?<place>${CHINESE_NUMBER})题[、．：]?( （[^（）]*分）)?)`
/** "资料二" continues the text of "资料一" until questions have come. */
const MATERIAL = pattern`^[【（]?(案例)?(案情|背景|资料|材料)`

/** Makes a case of these lines. Numbered lines in its text are events, not questions. */
function caseOf([first, ...others]: Line[]): Line[] {
  const { kind, written, text, numeral, number, last } = first
  const value = number?.value ?? last
  const named = written.match(NAME)
  const mark = kind === 'case' ? written : named?.[0] ?? (value ? written.slice(0, written.length - text.length) : '')
  const below = others.filter(({ kind, numeral }) => kind !== 'case' || numeral) // without "【背景】"
  const texts = [written.slice(mark.length).trim(), ...below.map(({ written }) => written)].filter(Boolean)
  const own = numeral ?? named?.groups!.numeral ?? named?.groups!.place ?? (value ? `${value}.` : texts.join()) // a case without a name is known by its text
  return [{ kind: 'case', written: mark, text: '', numeral: own }, ...texts.map(asText)]
}

const isName = ({ kind, written }: Line) => kind === 'case' || NAME.test(written)

/** Whether the line is a question of its own, unlike "2.案例分析题（20分）" above "【背景资料】". */
const isWhole = ({ number, written }: Line) => !!number && /[。？?]|__|[(（].?[)）]/.test(written)

interface CaseText {
  /** The place of its first line. */
  at: number
  /** Whether it begins with a name such as "案例一", or with a number. Undefined if nothing marks it. */
  mark?: 'name' | 'number'
}

/**
 * Finds the text of a case in the lines above its first question. It begins
 * - at the last name: "案例一"
 * - at the last number that can contain other numbers: "2.某患者" above "（1）诊断", "【第2-3题】" above "问题1："
 * - otherwise below the last question, answer or heading.
 * All other numbers are events in the text. They stand below a name, below a line such as "发生如下事件：", or above questions that
 * have their own answers (`isAnswered`).
 */
function textIn(lines: Line[], question: Line | undefined, isAnswered: boolean): CaseText {
  let text: CaseText = { at: 0 }
  let areEvents = false
  for (const [at, line] of lines.entries()) {
    const { kind, written, numeral, number } = line
    const continuesText = !!text.mark && MATERIAL.test(written) && (!!numeral || !isWhole(lines[at - 1]))
    const beginsCase = isName(line) && !continuesText
    if (beginsCase) text = { at, mark: 'name' }
    else if (line.first! > 1 && INNER_WAYS.has(question?.number?.way ?? '')) text = { at, mark: 'number' }
    else if (kind === 'numbered' && !areEvents) {
      if (!INNER_WAYS.has(number!.way) && number!.way !== question?.number?.way) text = { at, mark: 'number' }
      else if (!text.mark && !isAnswered) text = { at: at + 1 }
    } else if (kind === 'maybeHeading' && numeral && !areEvents) {
      text = { at: at === lines.length - 1 || isMaterial(written, '材料') ? at : at + 1 } // "二、某公司买入一台设备，…" is the text, but "二、实验题" is not
    }
    areEvents ||= beginsCase || (kind !== 'numbered' && /[:：]$/.test(written))
  }
  return text
}

/** The text of the case that ends with the lines `above`. Its first question, or "问题：", is the first line `below`. */
function caseIn(above: Line[], below: Line[]): Line[] {
  const first = below.findIndex(({ kind }) => kind !== 'questions')
  const question = below[first]
  const { at, mark } = textIn(above, question, first > 0 && isQuestion(below.slice(first)))
  const { value, way } = question?.number ?? {}
  const hasEvents = above.slice(at).some(({ number }) => number && number.way !== way)
  const isCase = below[0].kind === 'questions'
    ? mark !== 'number' || !!value // "2.材料", "问题：" and a text without a number are a single question
    : mark === 'number' ? value === 1 : mark === 'name' && (hasEvents || way === '问题1：甲')
  return isCase ? above.slice(at) : []
}

/** Whether the first line is a question with its own options or answer. */
function isQuestion([line, ...below]: Line[]): boolean {
  const end = below.find(({ kind, written }) => kind !== 'text' || beginsOptions(written))
  return holdsOptions(line.text) || end?.kind === 'text' || (end?.kind === 'answer' && !/[(（]2[)）]/.test(line.text))
}

/** Whether a number stands in front of the options of several questions: "1.A.甲 B.乙" above "（1）丙". */
const hasOnlyOptions = ({ kind, text }: Line, next?: Line) =>
  kind === 'numbered' && beginsOptions(text) && (holdsOptions(text) || isOption(next?.written ?? ''))

const ENDS = new Set<string>(['chapter', 'section', 'questions', 'answers', 'answer', 'explanation', 'entry'])

/** The name of a case, with its number: "（二）某工程", "习题二". */
const NUMBERED_NAME = pattern`${NAME}|^\S{2,6}(?<end>${CHINESE_NUMBER}|\d)$`
/** "材料的成本是多少？" and "编制会计分录。", but not "标注尺寸。", which belongs to the task above "要求：". */
const IS_QUESTION = pattern`？|^(编制|计算)|分录`

/** Finds each "要求：" between the text of a case and its questions. All others belong to a question or an answer. */
export function withRequests(lines: Line[]): Line[] {
  let isInCase = true
  let hasEvents = false
  /** The number of the last event, such as "2." */
  let event = 0
  /** The level and the numeral of the last heading or case. */
  let last = ''
  return lines.map((line, at) => {
    const { kind, written, number } = line
    const level = kind === 'maybeHeading' ? 'section' : kind
    const numeral = line.numeral ?? Object.values(written.match(NUMBERED_NAME)?.groups ?? {}).find(Boolean) ?? ''
    const isNext = last === level + numeralBefore({ numeral }) // unlike a heading in an answer, or "资料二" in a question
    const begins = kind === 'chapter' || kind === 'section' || (!!numeral && (isInCase || isNext))
    if (begins) [isInCase, hasEvents, event, last] = [true, false, 0, numeral && level + numeral]
    else if (ENDS.has(kind) || (kind === 'numbered' && !hasEvents)) isInCase = false

    if (number && !INNER_WAYS.has(number.way) && number.value > event) event = number.value
    if (REQUEST.test(written) && event === 1) isInCase = false // a single event is a question: "1.甲公司买设备。" below "姓名："

    const below = lines[at + 1]
    const isRequest = isInCase && REQUEST.test(written) && below?.number?.value === 1 && IS_QUESTION.test(below.text)
    const isHeading = kind === 'section' || (kind === 'maybeHeading' && !isMaterial(written, '材料')) // "四、计算题：", "二、业务题："
    hasEvents ||= !isHeading && /[:：]$/.test(written) // the numbers below "发生如下业务：" are no questions
    return isRequest ? { ...line, kind: 'questions' } : line
  })
}

/** Whether the line belongs to a text with questions, and is no title or instruction. */
const isShared = ({ written }: Line) => /[，。]/.test(written) && !isInstruction(written)

/** The heading "二、回答下列问题". It can also stand between a text and its questions. */
const ASKS_BELOW = /^[^，。]{1,4}请?回答/
const ABOVE_EVENTS = /(?:业务|事件|事项)[:：]$/

/** Where the text above "二、回答下列问题" begins, with its heading "一、阅读短文". -1 if questions or answers stand there. */
function textAbove(found: Line[], begin: number): number {
  const place = Math.max(begin, found.findLastIndex(({ numeral }) => numeral))
  const texts = found.slice(place)
  const first = texts.findIndex(({ number }) => number)
  const isText = texts.some(isShared) && (first < 0 || ABOVE_EVENTS.test(texts[first - 1]?.written))
  return isText && (place < 2 || isHeadingLine(texts[0]) || isHeadingLine(found[place - 1])) ? place : -1
}

/** Puts the heading above the text. Below "案例一", the heading becomes "问题：". */
function withTextBelow(heading: Line, [first, ...others]: Line[]): Line[] {
  if (first.kind === 'case') return [first, ...others, { ...asText('问题：'), kind: 'questions' }]

  const texts = first.numeral && !/[，。:：]/.test(first.written) ? others : [first, ...others]
  return [heading, { ...asText(''), kind: 'shared' }, ...texts.map(({ written }) => asText(written))]
}

/** The end of an explanation: "故选C。" */
const CONCLUSION = pattern`选：? [A-I]+项?[。．]?$`

/** Makes a case of the text above each "问题：", and above the first question that is numbered in another way than the text. */
export function withCases(lines: Line[]): Line[] {
  const found: Line[] = []
  /** The place below the last heading, option or answer. */
  let begin = lines.length > 0 && !lines[0].number && !lines[0].numeral && !isName(lines[0]) && /^[^，。:：]+$/.test(lines[0].written) ? 1 : 0 // the title of the document
  let sharesOptions = false
  for (const [at, line] of lines.entries()) {
    const { kind, written, text } = line
    const top = kind === 'section' && ASKS_BELOW.test(written) && lines[at + 1]?.number ? textAbove(found, begin) : -1
    if (top >= 0) {
      for (const moved of withTextBelow(line, found.splice(top))) found.push(moved)
      begin = found.length
      continue
    }
    const mayAsk = kind === 'questions' || (kind === 'numbered' && (sharesOptions || isQuestion(lines.slice(at, at + 30))))
    const above = mayAsk ? caseIn(found.slice(begin), lines.slice(at, at + 30)) : []
    if (above.length) {
      found.length -= above.length
      for (const line of caseOf(above)) found.push(line) // `push(...lines)` fails with 120,000 lines
      begin = found.length
    }
    const mayShare = kind === 'shared' && /题[。：:]?$/.test(text) && !!lines[at + 1]?.number // "请回答第7～9题。"
    const place = mayShare ? found.slice(begin).findIndex(isShared) : -1
    if (place >= 0) found.splice(begin + place, 0, { ...line, text: '' })
    found.push(place >= 0 ? asText(text) : line)

    if (kind === 'numbered') sharesOptions = hasOnlyOptions(line, lines[at + 1])
    if (ENDS.has(kind) || CONCLUSION.test(written) || (isOption(written) && !sharesOptions)) begin = found.length
  }
  return found
}
