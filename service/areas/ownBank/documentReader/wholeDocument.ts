/** Corrects lines whose kind can be told only from the whole document. */
import type { Line } from './lines'
import { isOption } from './options'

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

const HEADINGS = new Set<string>(['chapter', 'section', 'case', 'answers'])

/** Marks texts behind a blank line, and notices such as "祝考试顺利" between the last question and the next heading or the end of the document. */
export function withParagraphs(lines: Line[], paragraphs: Set<string>): Line[] {
  let end = lines.length
  const notices = new Set<Line>()
  for (let at = lines.length - 1; at >= 0; at--) {
    const { kind, written, text, names } = lines[at]
    const below = lines[at + 1]
    const isText = kind === 'text' || kind === 'remark' || (kind === 'title' && !names.length && !below?.number)
    const isAnswerBelow = /^answers?$/.test(kind) && !text && below?.text.length > 9
    for (let next = at + 1; isAnswerBelow && notices.delete(lines[next]);) next += 1
    if (HEADINGS.has(kind) || (kind === 'title' && !isText)) end = at
    else if (!isText || isOption(written)) end = 0
    else if (paragraphs.has(written) && at < end) {
      lines.slice(at, end).forEach(line => notices.add(line))
      end = at
    }
  }
  /** Answers in words with a blank line inside. If there are several, the last answer can have several paragraphs too. */
  const split = lines.filter((line, at) => line.kind === 'text' && paragraphs.has(line.written) && !notices.has(line)
    && lines[at - 1]?.kind === 'answer' && lines[at - 1].text.length > 9)
  const areSplit = split.length > 1 && lines.some(({ number }) => number)
  return lines.map(line => ({ ...line, isApart: paragraphs.has(line.written), isNotice: !areSplit && notices.has(line) }))
}
