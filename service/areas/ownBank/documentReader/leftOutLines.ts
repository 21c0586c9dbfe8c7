/** Leaves out lines that belong to no question: instructions, page numbers and repeated titles. */
import { isHeadingLine } from './followingLines'
import type { Line } from './lineTypes'
import { ABOUT_QUESTIONS } from './questions'

/** Leaves out "注意事项：" and the numbered list below it, above the first question. */
function withoutNotes(lines: Line[]): Line[] {
  const first = lines.findIndex(({ kind, number }) => kind === 'notes' || number)
  if (lines[first]?.kind !== 'notes') return lines

  let end = first + 1
  while (lines[end]?.number?.value === end - first) end += 1
  return lines.toSpliced(first, end - first)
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

export const withoutNotesAndPageHeads = (lines: Line[]) => withoutInstructions(withoutPageHeads(withoutNotes(lines)))

const isAside = (line?: Line) => line?.kind === 'text' && !line.text

/** Removes page numbers and the like, and marks the lines below them and below blank lines. */
export const withoutAsides = (lines: Line[], paragraphs: Set<string>): Line[] =>
  lines.flatMap((line, at) => isAside(line) ? [] : { ...line, isApart: paragraphs.has(line.written) || isAside(lines[at - 1]) })
