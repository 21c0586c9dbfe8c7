/** Cuts a document with several papers, so that each can be read alone. */
import { ANSWER } from './lineKinds'
import type { Line, LineNumber } from './lines'
import { linesIn } from './lines'
import { beginsOptions, holdsOptions, isOption } from './options'
import { withNumbersApart } from './plainLines'
import { ASKS } from './questions'
import { ONLY_ANSWERS } from './shortAnswers'

interface Paper {
  /** The place of its first line. */
  begin: number
  /** The place of its first question. */
  question: number
  /** The titles and headings above its first question. */
  title: string
  /** All titles and headings above its questions. */
  headings: string[]
  /** The sections that it has had so far, as `sectionOf` writes them. */
  sections: Set<string>
}

const wordsOf = (text: string) => text.normalize('NFKC').replace(/[^\p{L}\p{N}]/gu, '')
/** The same text for "练习一" and "练习二", and for "A卷" and "B卷". */
const formOf = ({ written }: Line) => wordsOf(written).replace(/[\dA-Z一二三四五六七八九十]+/g, '1')

/** "姓名：____" or "（60分钟，满分100分）" behind a title. */
const REMARK = /\s\S{1,6}[:：][\s_]*|[(（][^()（）]*[)）]/g
/** A field above the questions: "姓名：____", "得分（ ）". */
const FIELD = /^[^\s:：(（]{2,4}(?:[:：]\s*__|[(（]\s*[)）])/
const isTitle = ({ kind, number, written }: Line) =>
  !number && kind !== 'notes' && !FIELD.test(written) && /[\p{L}\p{N}]/u.test(written) && !/[，。；？！]|[:：]$/.test(written.replace(REMARK, ''))

/** Whether the line is a heading inside a paper: "二、判断题", "案例一", "三、火眼金睛". */
const isSection = ({ kind, names }: Line) => kind === 'section' || kind === 'case' || (kind === 'title' && names.length > 0)
/** The same text for "二、判断题" and "二、填空题". */
const sectionOf = ({ kind, names, written }: Line) => `${kind === 'case'} ${names[0] ?? wordsOf(written)}`

/** Whether the line belongs to a question or an answer. */
const isContent = ({ kind, number, written }: Line) => !!number || ['answers', 'answer', 'explanation'].includes(kind) || isOption(written)

/** Empty brackets, brackets with a short answer, or a line to write on. */
const BLANK = /__|[(（]\s*(?:(?:[A-I]+|[√×✓✗对错])\s*)?[)）]/

/** Whether a line with a number is clearly a question, and not an answer or a point in a list. `below` are the next lines. */
function isQuestion(line: Line, below: Line[], heading?: Line): boolean {
  const end = below.findIndex(next => next.kind !== 'text' || next.isApart || isContent(next) || FIELD.test(next.written))
  const text = [line, ...below.slice(0, Math.max(end, 0))].map(({ text }) => text).join('') // it can stand on several lines
  return ASKS.test(line.text) || ASKS.test(text) || BLANK.test(text) || holdsOptions(text) || beginsOptions(below[end]?.written ?? '')
    || (!!heading?.written.includes('填空') && /[)）]/.test(text))
}

/** The places of the numbered lines below "注意事项：". */
function instructionsIn(lines: Line[]): Set<number> {
  let next = NaN
  return new Set(lines.flatMap(({ kind, number }, at) => {
    const isInstruction = number?.value === next
    next = kind === 'notes' ? 1 : isInstruction ? next + 1 : number ? NaN : next
    return isInstruction ? at : []
  }))
}

/** A line with a number: a question, a long answer or a point in a list. */
interface NumberedLine {
  /** Its place in the document. */
  at: number
  number: LineNumber
  /** The titles, headings and instructions between it and the question or answer above. */
  above: Line[]
  /** Whether it is clearly a question. */
  asks: boolean
  /** Whether it belongs to a list of long answers. */
  isAnswer: boolean
  /** Whether any list of answers begins between the last new question and this line. */
  isBelowAnswers: boolean
}

/** Finds the lines that can be the first question of a paper. Short answers such as "1.A" can't. */
function numberedLines(lines: Line[]): NumberedLine[] {
  const instructions = instructionsIn(lines)
  /** The questions so far. Some lists of answers repeat them. */
  const asked = new Set<string>()
  let [isAnswer, isBelowAnswers] = [false, false]
  /** The line below the last question or answer. */
  let begin = 0
  return lines.flatMap((line, at) => {
    if (!isContent(line) || instructions.has(at)) return []

    const above = lines.slice(begin, at)
    const beginsList = lines[begin - 1]?.kind === 'answers'
    begin = at + 1
    isBelowAnswers ||= line.kind === 'answers'
    if (!line.number || line.kind === 'entry') return []

    const asks = isQuestion(line, lines.slice(at + 1, at + 5), above.findLast(isSection))
    const isNew = asks && !asked.has(wordsOf(line.written))
    asked.add(wordsOf(line.written))
    isAnswer = (isAnswer || beginsList) && !isNew
    isBelowAnswers &&= !isNew
    return { at, number: line.number, above, asks, isAnswer, isBelowAnswers }
  })
}

/** The title that may begin a paper stands below a blank line, or is like an earlier title. Above a new section, no other line can be the title. */
function titleIn(above: Line[], titles: Set<string>, hasNewSection: boolean): Line | undefined {
  const section = above.findIndex(isSection)
  const found = above.slice(0, section < 0 ? above.length : section).filter(isTitle)
  return found.find(title => title.isApart || titles.has(formOf(title))) ?? (hasNewSection ? undefined : found.at(-1))
}

/** Finds the places where the numbers begin again below a title, or below a section that the paper has already had. */
function papersIn(lines: Line[]): Paper[] {
  const papers: Paper[] = []
  /** The titles of the papers, as `formOf` writes them. */
  const titles = new Set<string>()
  /** The last number that is written in each way. */
  const last = new Map<string, number>()
  const numbered = numberedLines(lines)
  for (const { at, number, above, asks, isAnswer, isBelowAnswers } of numbered) {
    const paper = papers.at(-1)
    const sections = above.filter(isSection)
    const repeats = sections.some(section => paper?.sections.has(sectionOf(section)))
    const title = titleIn(above, titles, sections.length > 0 && !repeats)

    const isKnown = !!title && titles.has(formOf(title))
    const startsOver = !(number.value > last.get(number.way)!) // also if there is no earlier number
    const mayBegin = isKnown ? asks || repeats || !numbered[0].asks : asks && startsOver
    const isMarked = !!title || (above.length ? repeats : number.way === numbered[0].number.way)
    const beginsPaper = !paper || (mayBegin && isMarked && !isAnswer)

    const first = Math.max(0, above.findIndex(line => line === (title ?? sections[0])))
    const headings = above.slice(beginsPaper ? first : 0).filter(isTitle).map(({ written }) => wordsOf(written))
    if (beginsPaper) {
      papers.push({ begin: paper ? at - above.length + first : 0, question: at, title: headings.join(' '), headings, sections: new Set() })
      above.slice(first).filter(line => isTitle(line) && !isSection(line)).forEach(line => titles.add(formOf(line)))
    } else if (!isBelowAnswers) paper.headings.push(...headings)
    sections.forEach(section => papers.at(-1)!.sections.add(sectionOf(section)))
    last.set(number.way, number.value)
  }
  return papers
}

/** The name of a paper and the answers behind it. */
interface Label { name: string, answers: Line[] }

const ANSWER_WORDS = new RegExp(`^(?:${ANSWER})?[】)）]?[:：]?\\s*`)

/** Cuts a line such as "甲校答案 1.B 2.B". In a list of answers, the name can also stand alone. */
function labelIn({ kind, written }: Line, isList: boolean, below?: Line): Label | undefined {
  const [words] = written.match(/^.*?(?=参考|答案|[:：]|(?<!\s)\s+(?:\d+\s?[-~～—.．、]|[A-I√×]{2})|$)/)!
  const rest = written.slice(words.length).replace(ANSWER_WORDS, '')
  const answers = rest ? withNumbersApart([rest]).flatMap(linesIn) : []
  if (answers[0]?.number || ONLY_ANSWERS.test(rest)) return { name: wordsOf(words), answers }

  const isLabel = /^answers?$/.test(below?.kind ?? '') || (isList && kind !== 'case')
  return isLabel ? { name: wordsOf(rest ? written : words), answers: [] } : undefined
}

/** The places of the papers with this heading, or of the only one whose title contains the name. */
function placesOf(name: string, papers: Paper[]): number[] {
  const placesWith = (fits: (paper: Paper) => boolean) => papers.flatMap((paper, at) => fits(paper) ? at : [])
  const exact = placesWith(({ headings }) => headings.includes(name))
  const similar = exact.length ? [] : placesWith(({ title }) => name.length > 1 ? title.includes(name) : title.endsWith(name))
  return similar.length === 1 ? similar : exact
}

/** Between the answers to several papers: "语文：1.A；数学：1.B". */
const SEVERAL = /[；;]\s*(?=[^；;:：\d]{1,20}[:：])/

/** Whether a line in the answers can name a paper: "甲校", "选择题" or "（一）", but not "一、选择题" or a section of the last paper. */
function mayName(line: Line, { headings }: Paper): boolean {
  if (!isSection(line)) return line.kind === 'answers' || !isContent(line)

  const words = wordsOf(line.written)
  const [numeral = words] = line.names
  return line.kind === 'case' || (numeral === words && !headings.some(heading => heading.startsWith(words)))
}

/** Returns the lines of each paper, if there are several. The answers at the end of the document follow the papers that they name. */
export function cutPapers(lines: Line[], most: number): { papers: Line[][], areNamed: boolean } {
  const papers = papersIn(lines).slice(0, most)
  if (papers.length < 2) return { papers: [], areNamed: false }

  const lastPaper = papers.at(-1)!
  const end = lastPaper.question + 1
  const cut = papers.map(({ begin }, at) => lines.slice(begin, papers[at + 1]?.begin ?? end))
  const rest = lines.slice(end).flatMap(line => line.kind === 'text' && SEVERAL.test(line.written) ? line.written.split(SEVERAL).flatMap(linesIn) : line)
  /** The place of the paper that was named last, and its name. Before that, -1 stands for the last paper. */
  let [current, currentName] = [-1, '']
  let isList = false
  for (const [at, line] of rest.entries()) {
    isList ||= line.kind === 'answers'
    const { name, answers } = (mayName(line, lastPaper) && labelIn(line, isList, rest[at + 1])) || { name: '', answers: [] }
    const named = name ? placesOf(name, papers) : []
    const next = named.find(place => place > current) ?? named[0]
    const isHeading = named.includes(current) && (name !== currentName || next <= current) // inside the answers to the current paper
    if (next === undefined || (isHeading && !papers[current].headings.includes(name))) cut.at(current)!.push(line)
    else if (isHeading) cut[current].push(...answers)
    else {
      [current, currentName] = [next, name]
      cut[current].push(...linesIn('答案'), ...answers)
    }
  }
  return { papers: cut, areNamed: current >= 0 }
}
