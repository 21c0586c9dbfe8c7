/** Cuts a document with several papers, so that each can be read alone. */
import { isHeadingLine } from './followingLines'
import { ASKING } from './words'
import type { Line } from './lines'
import { linesIn } from './lines'
import { holdsOptions, isOption } from './options'
import { withNumbersApart } from './plainLines'

/** Words in the titles of papers. "考核" is not one of them, because it often stands in answers. */
const PAPER = /卷(?!风)|试题|真题|模拟|练习|训练|测[试验]|考试|作业/

/** The text by which titles are compared: "练习一" for "《练习一》参考答案：". */
const wordsOf = ({ written }: Pick<Line, 'written'>) => written.normalize('NFKC').replace(/参考答案|答案|[^\p{L}\p{N}]/gu, '')
/** The end of a title, with 1 for any number: "练习1" for "安全练习一" and "消防练习二". */
const formOf = (line: Line) => wordsOf(line).replace(/[\dA-Z一二三四五六七八九十甲乙丙丁]+/g, '1').slice(-3)

/** Whether the line can be a title: short, and not a sentence. The ends of "练习一（共20题，每题5分）" and "练习一：水，电" don't count. */
const mayBeTitle = (line: Line) => (line.kind === 'chapter' || (['text', 'maybeHeading', 'answers'].includes(line.kind) && !isHeadingLine(line)))
  && wordsOf(line) !== '' && /^[^，。；？！:：]{1,40}$/.test(line.written.replace(/(?<=.)[(（][^()（）]*[)）]|(?<=[一二三四五六七八九十\d])[:：].*/g, ''))

/** Signs of a question: "简述" at its beginning, "？", a blank, or brackets that are empty or contain a short answer. */
const QUESTION = new RegExp(`^(?:${ASKING.source})|[?？]|__|[(（][A-I√×✓✗对错\\s]*[)）]`)

/** Whether the first line, with the text below it, looks like a question. */
function asks([line, ...below]: Line[]): boolean {
  const end = below.findIndex(({ kind }) => kind !== 'text')
  const text = [line, ...end < 0 ? below : below.slice(0, end)].map(({ text }) => text).join(' ')
  return QUESTION.test(text) || holdsOptions(text)
}

/** Finds where a paper or its answers may begin: at the first number, and at each later 1. `above` are the lines since the last question, option or answer. */
function beginningsIn(lines: Line[]) {
  let [end, way, isList, nextInstruction] = [0, '', false, NaN] // `way` is how the first question is numbered
  return lines.flatMap((line, at) => {
    const { kind, number, written, text } = line
    const isInstruction = number?.value === nextInstruction // "1." below "注意事项：" is no question
    nextInstruction = kind === 'notes' ? 1 : isInstruction ? nextInstruction + 1 : NaN
    isList ||= kind === 'answers'
    const isContent = (number && !isInstruction) || (kind === 'answer' && text) || kind === 'explanation' || (kind === 'text' && isOption(written))
    if (!isContent) return []

    const above = lines.slice(end, at)
    end = at + 1
    if (!number || (way && number.value !== 1)) return []

    const isQuestion = !way || asks(lines.slice(at, at + 6))
    isList &&= !isQuestion // a question ends the list of answers
    const isAnswer = isList || (kind === 'entry' && !!way) // the first number never belongs to an answer
    way ||= number.way
    return isAnswer || number.way === way ? { at, above, isQuestion, isAnswer } : [] // "（1）" inside a question begins nothing
  })
}

/** Returns a function that finds the title of a new paper in the lines above a question: its place, or -1. `top` are the lines above the first question of the document. */
function titleFinder(lines: Line[], top: Line[]) {
  const titles = top.filter(mayBeTitle)
  const forms = new Set(titles.map(formOf))
  const below = lines.slice(lines.findIndex(({ kind }) => kind === 'answers')) // without "答案", only the last line
  const titlesBelow = below.filter((line, at) => mayBeTitle(line) && below[at + 1]?.number?.value === 1) // of answers, and of papers behind them
  const known = new Set([...top.slice(0, 1), ...titlesBelow].map(wordsOf).filter(Boolean)) // the first line of the document may stand above each paper
  const firstNumerals = top.filter(isHeadingLine).map(({ numeral }) => numeral) // "第一章" and "一"

  return (above: Line[], isQuestion: boolean) => {
    let [place, heading]: [number, Line | undefined] = [-1, undefined]
    for (const [at, line] of [...above.entries()].reverse()) {
      const isPaper = PAPER.test(line.written) && (line.isApart || heading)
      const isTopic = line.isApart && titles.length > 0 && above[at + 1] === heading && (heading || isQuestion) // such as "用电安全". Directly above the question, both are undefined
      if (known.has(wordsOf(line)) || (mayBeTitle(line) && (forms.has(formOf(line)) || isPaper || isTopic))) place = at
      const countsOn = isHeadingLine(line) && firstNumerals.length > 0 && !firstNumerals.includes(line.numeral)
      if (countsOn) return line.kind === 'section' ? -1 : place // what stands below "二、阅读理解" is the title of a text
      if (isHeadingLine(line)) heading = line
    }
    return place
  }
}

/** Cuts "练习1答案：1.A 2.B" or "练习1 1-5 ABCDD" into the name of the paper and its answers. */
function withNamesApart(lines: Line[]): Line[] {
  const pattern = /^(.{1,20}?)[:：\s)）】]\s*(1\s?[.．、)）~～—–-].*)$/ // "绳长 1.5米" fits too, so another line must have the same name
  const allTitles = lines.filter(line => mayBeTitle(line) && !pattern.test(line.written)).map(wordsOf).join('\n')
  return lines.flatMap((line) => {
    const [, name = '', answers = ''] = (line.kind === 'text' && !isOption(line.written) && line.written.match(pattern)) || []
    return name && allTitles.includes(wordsOf({ written: name })) ? [name, ...withNumbersApart([answers])].flatMap(linesIn) : line
  })
}

/** Returns the lines of each paper. A title above a question begins a paper, and a title above answers tells to which paper they belong. */
export function cutPapers(document: Line[]): Line[][] {
  const lines = withNamesApart(document)
  const beginnings = beginningsIn(lines)
  const titleIn = titleFinder(lines, beginnings[0]?.above ?? [])
  const paperByTitle = new Map<string, Line[]>()
  /** The paper that a line above answers names. "练习一" or "（一）" can mean "安全练习一", if no other title contains it. */
  function paperNamedBy(line: Line): Line[] | undefined {
    const name = wordsOf(line)
    const similar = name && !paperByTitle.has(name) && (mayBeTitle(line) || /^[(（].+[)）]$/.test(line.written)) ? [...paperByTitle.keys()].filter(title => title.includes(name)) : []
    return paperByTitle.get(name) ?? (similar.length === 1 ? paperByTitle.get(similar[0]) : undefined)
  }

  const cuts: { begin: number, paper: Line[] }[] = []
  for (const { at, above, isQuestion, isAnswer } of beginnings) {
    const place = isAnswer ? above.findLastIndex(paperNamedBy) : titleIn(above, isQuestion)
    if (place < 0 && cuts.length) continue

    const begin = cuts.length ? at - above.length + place : 0
    const paper = isAnswer ? paperNamedBy(above[place])! : []
    cuts.push({ begin, paper })
    if (isAnswer) lines[begin] = { ...lines[begin], kind: 'answers' } // the title becomes the heading of the answers
    else for (const title of above.filter(mayBeTitle)) paperByTitle.set(wordsOf(title), paper)
  }
  for (const [index, { begin, paper }] of cuts.entries()) {
    const part = lines.slice(begin, cuts[index + 1]?.begin)
    part.filter((line, at) => !at || !mayBeTitle(line) || line.written !== lines[0].written).forEach(line => paper.push(line)) // the title of the document can come again above the answers
  }
  return [...new Set(cuts.map(({ paper }) => paper))]
}
