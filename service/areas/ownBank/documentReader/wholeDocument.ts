/** Corrects lines whose kind can be told only from the whole document. */
import type { Line } from './lines'
import { beginsOptions, isOption } from './options'

/** "【1】" can also mark a footnote, so a document with fewer than three such numbers has no questions numbered in this way. */
function withoutFootnotes(lines: Line[]): Line[] {
  const marked = lines.filter(({ number }) => number?.way === '【1】甲')
  return marked.length > 2 ? lines : lines.map(line => marked.includes(line) ? { ...line, kind: 'text', number: undefined } : line)
}

/** Leaves out "注意事项：" and the numbered list below it. */
function withoutNotes(lines: Line[]): Line[] {
  const first = lines.findIndex(({ kind }) => kind === 'notes')
  let end = first + 1
  while (lines[end]?.number?.value === end - first) end += 1
  return first < 0 ? lines : lines.toSpliced(first, end - first)
}

/** Leaves out the title of the document where it comes again, at the top of each page. */
const withoutPageHeads = ([first, ...others]: Line[]): Line[] =>
  [first, ...others.filter(({ kind, written }) => written !== first.written || !['text', 'title'].includes(kind))].filter(Boolean)

export const withoutRemarks = (lines: Line[]) => withoutPageHeads(withoutNotes(withoutFootnotes(lines)))

/** Adds numbers to a document without any, if at least three questions have options and an answer below them. */
export function withNumbers(lines: Line[]): Line[] {
  const questions = new Set<Line>()
  let question: Line | undefined
  let [hasOptions, isBelowAnswer, count] = [false, false, 0]
  for (const line of lines) {
    if (line.kind === 'text') {
      hasOptions ||= beginsOptions(line.written)
      if (!hasOptions && !(question && isBelowAnswer)) question = line
    } else if (line.kind === 'answer' && question) {
      questions.add(question)
      count += Number(hasOptions)
      question = undefined
      hasOptions = false
    }
    isBelowAnswer = line.kind === 'answer' || (isBelowAnswer && line.kind === 'text')
  }
  if (count < 3 || lines.some(({ number }) => number)) return lines

  const numbered = [...questions]
  return lines.map(line => questions.has(line) ? { ...line, kind: 'numbered', number: { way: '', value: numbered.indexOf(line) + 1, isDecimal: false } } : line)
}

const HEADINGS = new Set<string>(['chapter', 'section', 'case', 'answers', 'title'])

/** Marks the text between the last question, or the last answer, and the next heading or the end of the document: "祝考试顺利". */
export function withNotices(lines: Line[], paragraphs: Set<string>): Line[] {
  let end = lines.length
  const notices = new Set<Line>()
  for (let at = lines.length - 1; at >= 0; at--) {
    const { kind, written } = lines[at]
    if (HEADINGS.has(kind)) end = at
    else if (kind !== 'text' || isOption(written)) end = 0
    else if (paragraphs.has(written) && at < end) {
      lines.slice(at, end).forEach(line => notices.add(line))
      end = at
    }
  }
  return lines.map(line => notices.has(line) ? { ...line, isNotice: true } : line)
}
