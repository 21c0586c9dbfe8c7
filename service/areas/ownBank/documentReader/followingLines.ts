/** Stores in the lines of a document what follows them, because `walk.ts` doesn't search the later lines. */
import { HEADINGS } from './lineKinds'
import type { Line, LineNumber } from './lineTypes'
import { beginsOptions, holdsOptions } from './options'

/** Whether the line is a question with its options or answer below it: "一、什么是要约？". */
export const asksItself = ({ kind, numeral }: Line, next?: Line) =>
  kind === 'maybeHeading' && !!numeral && !!next && (/^answers?$/.test(next.kind) || beginsOptions(next.written))

/** Whether the line is a heading such as "第二章", "二、判断题", "案例一" or "三、火眼金睛". */
export const isHeadingLine = ({ kind, numeral }: Line) => HEADINGS.has(kind) || !!numeral

const beginsSection = (line: Line) => line.kind === 'answers' || isHeadingLine(line)

const isAnswer = ({ kind }: Line) => /^(?:answers?|blank)$/.test(kind)
const hasOptions = ({ kind, text }: Line) => kind === 'numbered' ? holdsOptions(text) : kind === 'text' && beginsOptions(text)

/** Whether a section is a single question without a number. A heading such as "一、抄写课文。" needs no text below it. */
function isOneQuestion(heading: Line, lines: Line[], nextHeading?: Line): boolean {
  const hasText = lines.length ? lines[0].kind === 'text' && !hasOptions(lines[0]) : heading.kind === 'maybeHeading'
  const answerCount = lines.filter(isAnswer).length
  const question = answerCount ? lines.slice(0, lines.findIndex(isAnswer)) : lines // the answer can have numbered points
  const hasNumbers = question.some(({ number, text }) => number || /(?:__|\uE000\s)\s{0,9}\d/.test(text)) // blanks such as "__56__" are questions too
  const isLarger = heading.kind === 'chapter' || /^[(（]/.test(nextHeading?.written ?? '') // "四、判断推理" above "（一）定义判断"
  const mayIntroduce = heading.kind !== 'case' || /材料|资料/.test(heading.written) // but not "情景一" above "情景二"
  const isIntroduction = (nextHeading?.kind === 'case' && mayIntroduce) || (isLarger && nextHeading?.kind === 'section')
  return hasText && !hasNumbers && lines.filter(hasOptions).length < 2 && (answerCount === 1 || (answerCount === 0 && !isIntroduction))
}

function tellNumbers(lines: Line[]) {
  /** The last number that is written in each way, and the last one with each value. */
  const [last, same] = [new Map<string, LineNumber>(), new Map<string, LineNumber>()]
  for (const line of lines) {
    if (line.number) {
      const { way, value } = line.number
      const [before, twin] = [last.get(way), same.get(`${way}${value}`)]
      if (before) before.next = value
      if (twin) twin.comesAgain = true
      last.set(way, line.number)
      same.set(`${way}${value}`, line.number)
    }
    const following = isAnswer(line) ? 'answer' : hasOptions(line) ? 'options' : undefined
    if (following) last.forEach(number => number.followedBy ??= following)
  }
}

function tellNextNumbers(lines: Line[]) {
  let next: LineNumber | undefined
  for (const line of lines.toReversed()) {
    line.nextNumber = next
    next = line.number ?? next
  }
}

export function tellWhatFollows(lines: Line[]) {
  tellNextNumbers(lines)
  const headings = lines.flatMap((line, at) => beginsSection(line) ? at : [])
  const ends = [...headings, lines.length]
  /** The lines up to the next heading, or up to "答案：" above the text of an answer. */
  const linesUpTo = (end: number, begin = 0) => lines.slice(begin, end + Number(lines[end]?.kind === 'answers' && !lines[end].written.includes('解析') && lines[end + 1]?.kind === 'text'))
  tellNumbers(linesUpTo(ends[0]))
  for (const [place, begin] of headings.entries()) {
    const end = ends[place + 1]
    const below = lines.slice(begin + 1, end)
    tellNumbers(linesUpTo(end, begin + 1))
    lines[begin].hasOneQuestion = asksItself(lines[begin], lines[begin + 1]) || isOneQuestion(lines[begin], below, lines[end])
  }
}
