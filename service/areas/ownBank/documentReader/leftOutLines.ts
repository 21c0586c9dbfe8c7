/** Leaves out lines that belong to no question: instructions, page numbers and repeated titles. */
import { isHeadingLine } from './followingLines'
import type { Line } from './lineTypes'
import { beginsOptions } from './options'
import { pattern } from './pattern'
import { ABOUT_QUESTIONS } from './questions'
import { numeralBefore } from './sections'
import { ASKS, PAPER } from './words'

/** Every list of instructions mentions the exam. */
const ABOUT_EXAM = /[答试]卷|答题|作答|监考|考[场生试]|试题|测验|姓名|每题|签字笔|注意事项/
/** No instruction asks anything. */
const QUESTION = pattern`${ASKS}|（\s*）|__`

/**
 * The instructions from this place on, and the first line below them: "注意事项：", "1.", "2." … Without a number, only a line that
 * mentions the exam is an instruction. Returns none if the numbered lines may be questions.
 */
function instructionsAt(lines: Line[], begin: number): { instructions: Line[], below?: Line } {
  const instructions: Line[] = []
  let last = 0
  let at = begin
  for (; at < lines.length; at++) {
    const { kind, written, text, number } = lines[at]
    const isNumbered = kind === 'numbered' && number!.value === last + 1
    const isText = kind === 'text' && !beginsOptions(written)
    if (!isNumbered && !isText && at > begin) break

    if (isNumbered && QUESTION.test(text)) return { instructions: [] }
    if (isNumbered) last += 1
    if (!isText || (ABOUT_EXAM.test(text) && !QUESTION.test(text))) instructions.push(lines[at])
  }
  const below = lines[at]
  const mayBeQuestions = below && (below.kind === 'text' || below.kind === 'answer' || below.kind === 'answers')
  return { instructions: !mayBeQuestions && instructions.some(({ written }) => ABOUT_EXAM.test(written)) ? instructions : [], below }
}

/** Whether a heading, the title of a paper or nothing is directly above "注意事项：", so that it is no part of an answer. */
const beginsPaper = (above?: Line) => !above || isHeadingLine(above) || PAPER.test(above.written)

/** Leaves out the lists of instructions: below "注意事项：", and directly above the first heading. */
export function withoutNotes(lines: Line[]): Line[] {
  const first = lines.findIndex(({ number }) => number)
  const hasHeadingAbove = lines.slice(1, first).some(isHeadingLine)
  const left = new Set(lines.flatMap(({ kind }, at) => {
    if (kind !== 'notes' && at !== first) return []

    const { instructions, below } = instructionsAt(lines, at)
    const isNotes = kind === 'notes' && (at < first || beginsPaper(lines[at - 1]) || below?.number?.value === 1)
    const isAboveFirstHeading = at === first && !hasHeadingAbove && !!below && isHeadingLine(below) && !numeralBefore(below)
    return isNotes || isAboveFirstHeading ? instructions : []
  }))
  return lines.filter(line => !left.has(line))
}

/** Leaves out the title of the document where it comes again, at the top of each page. A chapter can come again above its answers and explanations. */
function withoutPageHeads(lines: Line[]): Line[] {
  const isTitle = ({ written }: Line) => written === lines[0].written
  const kinds = lines.filter(isTitle).length > 3 ? ['text', 'maybeHeading', 'chapter'] : ['text', 'maybeHeading']
  return lines.filter((line, at) => at === 0 || !isTitle(line) || !kinds.includes(line.kind))
}

/** Leaves out the instructions below headings, but nothing of a case. */
function withoutInstructions(lines: Line[]): Line[] {
  let isBelowHeading = false
  return lines.filter((line) => {
    const { kind, numeral, written } = line
    const mayBeInstruction = kind === 'text' || (kind === 'maybeHeading' && !numeral) // "请开始答题："
    const isInstruction = isBelowHeading && mayBeInstruction && ABOUT_QUESTIONS.test(written)
    isBelowHeading = isInstruction || (isHeadingLine(line) && kind !== 'case')
    return !isInstruction
  })
}

export const withoutPageHeadsAndInstructions = (lines: Line[]) => withoutInstructions(withoutPageHeads(lines))

const isAnswerMark = (line?: Line) => !!line && !line.text && (line.kind === 'answer' || (line.kind === 'answers' && /[:：]$/.test(line.written)))

/** Removes page numbers and the like, and marks the lines below them and below blank lines. */
export function withoutAsides(lines: Line[], paragraphs: Set<string>): Line[] {
  // below "答案：", a line without a number is the answer, whatever it looks like
  const isAside = (at: number) => lines[at]?.kind === 'text' && !lines[at].text && (/\d/.test(lines[at].written) || !isAnswerMark(lines[at - 1]))
  return lines.flatMap((line, at) => isAside(at) ? [] : { ...line, isApart: paragraphs.has(line.written) || isAside(at - 1) })
}
