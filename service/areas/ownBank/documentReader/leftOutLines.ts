/** Leaves out lines that belong to no question: instructions, page numbers and repeated titles. */
import { ABOUT_ANSWER_SHEETS } from './answerSheets'
import { isHeadingLine } from './followingLines'
import type { Line } from './lineTypes'
import { beginsOptions } from './options'
import { pattern } from './pattern'
import { ABOUT_QUESTIONS } from './instructions'
import { mayBeTitle } from './titles'
import { OPTION, PAPER, QUESTION } from './words'

const ABOUT_EXAM = pattern`${ABOUT_ANSWER_SHEETS}|监考|考[场生试]|测验|写.{0,4}姓名|每题|铅笔|注意事项`

/** The lines "1.", "2." … from this place on, with other texts between them, and the first line below. */
function listAt(lines: Line[], begin: number): { list: Line[], below?: Line } {
  const list: Line[] = []
  let at = begin
  for (; at < lines.length; at++) {
    const { kind, written, number } = lines[at]
    if (kind === 'numbered' && number!.value === list.length + 1) list.push(lines[at])
    else if (kind !== 'text' || beginsOptions(written)) break
  }
  return { list, below: lines[at] }
}

/** Whether at least half of the lines mention these words, and none is a question or has options or an answer. */
const areInstructions = ({ list, below }: ReturnType<typeof listAt>, words: RegExp) =>
  list.length > 0 && 2 * list.filter(({ text }) => words.test(text)).length >= list.length
  && !list.some(({ text }) => QUESTION.test(text)) && !['text', 'answer', 'answers', 'questions'].includes(below?.kind ?? '')

/** The instructions below "注意事项：". They have numbers, or each mentions the exam. */
function instructionsBelow(lines: Line[], notes: number, first: number): Line[] {
  const found = listAt(lines, notes + 1)
  const { kind, number, text = '' } = found.below ?? {}
  const beginsQuestions = kind === 'section' || (number?.value === 1 && QUESTION.test(text))
  const words = notes < first && beginsQuestions ? /./ : ABOUT_EXAM // above the first questions, "1.保持安静。" is one too
  if (lines[notes + 1]?.number) return areInstructions(found, words) ? found.list : []

  let end = notes + 1
  while (lines[end]?.kind === 'text' && ABOUT_EXAM.test(lines[end].written) && !QUESTION.test(lines[end].written)) end += 1
  return lines.slice(notes + 1, end)
}

/** Whether "注意事项：" stands at the top of a paper, and is no part of an answer or of a text such as "阅读通知，回答问题。" */
function beginsPaper(lines: Line[], notes: number, firstQuestion: number): boolean {
  const above: Line | undefined = lines[notes - 1]
  return notes < firstQuestion || !above || isHeadingLine(above) || (mayBeTitle(above) && PAPER.test(above.written))
}

/** Leaves out "注意事项：" with its instructions, at the top of a paper or below a heading. */
export function withoutNotes(lines: Line[]): Line[] {
  const first = lines.findIndex(({ kind, number }) => number || kind === 'shared')
  const left = new Set(lines.flatMap((line, at) => {
    const instructions = line.kind === 'notes' && beginsPaper(lines, at, first) ? instructionsBelow(lines, at, first) : []
    return instructions.length ? [line, ...instructions] : []
  }))
  return lines.filter(line => !left.has(line))
}

/** Leaves out a list of instructions without "注意事项：", directly above the first heading. Only titles may be above it. */
export function withoutFirstList(lines: Line[]): Line[] {
  const first = lines.findIndex(({ number }) => number)
  const found = listAt(lines, first < 0 ? lines.length : first)
  const areTitlesAbove = lines.slice(0, first).every(({ kind, written }, at) => kind === 'text' || (kind !== 'section' && (!at || PAPER.test(written))))
  const areSentences = found.list.every(({ text }) => /[。；！]$/.test(text)) // a list of topics stays
  const isLeftOut = areTitlesAbove && areSentences && !!found.below && isHeadingLine(found.below) && areInstructions(found, ABOUT_ANSWER_SHEETS)
  const left = new Set(isLeftOut ? found.list : [])
  return lines.filter(line => !left.has(line))
}

/** The name of a paper, but no option. */
const PAPER_NAME = pattern`^(?!${OPTION}).{6,}([试考真习]题|题库|卷)(及答案)?$`

/** Leaves out the title of the document where it comes again, at the top of each page. A chapter can come again above its answers and explanations. */
function withoutPageHeads(lines: Line[]): Line[] {
  const names = lines.filter(({ kind, written }) => kind === 'text' && PAPER_NAME.test(written)).map(({ written }) => written)
  const repeated = names.find((name, at) => name === names[at + 3])
  const isTitle = ({ written }: Line) => written === lines[0].written
  const kinds = lines.filter(isTitle).length > 3 ? ['text', 'maybeHeading', 'chapter'] : ['text', 'maybeHeading']
  return lines.filter((line, at) => at === 0 || (line.written !== repeated && !(isTitle(line) && kinds.includes(line.kind))))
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

/** For each paper alone. `withoutNotes` then finds the instructions at its top, also if a long text stands above them. */
export const withoutNotesAndPageHeads = (lines: Line[]) => withoutInstructions(withoutPageHeads(withoutNotes(lines)))

const isAside = (line?: Line) => line?.kind === 'text' && !line.text

/** Page numbers and links, which are never an answer. */
const NO_ANSWER = pattern`第 \d+ 页|^[-—–·] \d|^查看`

/** Whether the line is the whole answer, although it looks like an aside: it stands between "答案：" and the next question. */
function isWholeAnswer({ written }: Line, above?: Line, below?: Line): boolean {
  const isBelowMark = !!above && !above.text && (above.kind === 'answer' || (above.kind === 'answers' && /[:：]$/.test(above.written)))
  return isBelowMark && !NO_ANSWER.test(written) && (!below || below.kind === 'explanation' || (below.kind === 'numbered' && below.number!.value > 1))
}

/** Removes page numbers and the like, and marks the lines below them and below blank lines. */
export const withoutAsides = (lines: Line[], paragraphs: Set<string>): Line[] => lines.flatMap((line, at) => {
  const isLeftOut = isAside(line) && !isWholeAnswer(line, lines[at - 1], lines[at + 1])
  return isLeftOut ? [] : { ...line, isApart: paragraphs.has(line.written) || isAside(lines[at - 1]) }
})
