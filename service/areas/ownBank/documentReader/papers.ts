/** Cuts a document with several papers, so that each can be read alone. */
import { ASKING } from './lineKinds'
import type { Line } from './lines'
import { linesIn } from './lines'
import { holdsOptions, isOption } from './options'
import { withNumbersApart } from './plainLines'

/** Words in the titles of papers. "考核" is not one of them, because it often stands in answers. */
const PAPER = /卷|试题|真题|模拟|练习|训练|测[试验]|考试|作业/

/** The text by which titles are compared: "练习一" for "《练习一》参考答案：". */
const wordsOf = ({ written }: Pick<Line, 'written'>) => written.normalize('NFKC').replace(/参考答案|答案|[^\p{L}\p{N}]/gu, '')
/** The end of a title, with 1 for any number: "练习1" for "安全练习一" and "消防练习二". */
const formOf = (line: Line) => wordsOf(line).replace(/[\dA-Z一二三四五六七八九十甲乙丙丁]+/g, '1').slice(-3)

/** Whether the line is a heading inside a paper: "二、判断题", "案例一", "三、火眼金睛". */
const isHeading = ({ kind, names }: Line) => kind === 'section' || kind === 'case' || (kind === 'title' && names.length > 0)

/** Whether the line can be a title: short, and not a sentence. Brackets behind it don't count: "练习一（共20题，每题5分）". */
const mayBeTitle = (line: Line) => ['text', 'title', 'chapter', 'answers'].includes(line.kind) && !isHeading(line)
  && wordsOf(line) !== '' && /^[^，。；？！:：]{1,40}$/.test(line.written.replace(/(?<=.)[(（][^()（）]*[)）]/g, ''))

/** Signs of a question: "简述" at its beginning, "？", a blank, or brackets that are empty or contain a short answer. */
const QUESTION = new RegExp(`^${ASKING}|[?？]|__|[(（][A-I√×✓✗对错\\s]*[)）]`)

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
    way ||= number.way
    isList &&= !isQuestion // a question ends the list of answers
    const isAnswer = isList || kind === 'entry'
    return isAnswer || number.way === way ? { at, above, isQuestion, isAnswer } : [] // "（1）" inside a question begins nothing
  })
}

/** Returns a function that finds the title of a new paper in the lines above a question: its place, or -1. `top` are the lines above the first question of the document. */
function titleFinder(lines: Line[], top: Line[]) {
  const titles = top.filter(mayBeTitle)
  const forms = new Set(titles.map(formOf))
  const answers = lines.slice(lines.findIndex(({ kind }) => kind === 'answers'))
  const aboveAnswers = answers.filter((line, at) => mayBeTitle(line) && answers[at + 1]?.number?.value === 1)
  const known = new Set([...top.slice(0, 1), ...aboveAnswers].map(wordsOf).filter(Boolean)) // the first line of the document may stand above each paper
  const firstNumeral = top.find(isHeading)?.names[0] // "一" in "一、判断题"

  /** Whether a title such as "用电安全" can stand above `next`, the first heading of a paper, or directly above a question. The first paper must have a title too. */
  const mayFollowTitle = (next: Line | undefined, isQuestion: boolean) => titles.length > 0 && (next ? isHeading(next) && next.names[0] === firstNumeral : isQuestion)

  return (above: Line[], isQuestion: boolean) => above.findIndex((line, at) => {
    const isNew = line.isApart && (PAPER.test(line.written) || mayFollowTitle(above[at + 1], isQuestion))
    return known.has(wordsOf(line)) || (mayBeTitle(line) && (forms.has(formOf(line)) || isNew))
  })
}

/** Cuts "练习1答案：1.A 2.B" or "练习1 1-5 ABCDD" into the name of the paper and its answers. */
function withNamesApart(lines: Line[]): Line[] {
  const allTitles = lines.filter(mayBeTitle).map(wordsOf).join('\n')
  return lines.flatMap((line) => {
    const [, name = '', answers = ''] = (line.kind === 'text' && line.written.match(/^(.{1,20}?)[:：\s)）】]\s*(1\s?[.．、)）~～—–-].*)$/)) || []
    return name && allTitles.includes(wordsOf({ written: name })) ? [name, ...withNumbersApart([answers])].flatMap(linesIn) : line
  })
}

/** Returns the lines of each paper. A title above a question begins a paper, and a title above answers tells to which paper they belong. */
export function cutPapers(document: Line[]): Line[][] {
  const lines = withNamesApart(document)
  const [first, ...others] = beginningsIn(lines)
  if (!first) return [lines]

  const titleIn = titleFinder(lines, first.above)
  const papers: Line[][] = [[]]
  const paperByTitle = new Map<string, Line[]>()
  const nameLastPaper = (above: Line[]) => above.filter(mayBeTitle).forEach(title => paperByTitle.set(wordsOf(title), papers.at(-1)!))
  /** The paper that a line above answers names. "练习一" or "（一）" can mean "安全练习一", if no other title contains it. */
  function paperNamedBy(line: Line): Line[] | undefined {
    const name = wordsOf(line)
    const similar = name && (mayBeTitle(line) || /^[(（].+[)）]$/.test(line.written)) ? [...paperByTitle.keys()].filter(title => title.includes(name)) : []
    return paperByTitle.get(name) ?? (similar.length === 1 ? paperByTitle.get(similar[0]) : undefined)
  }

  nameLastPaper(first.above)
  const cuts = [{ begin: 0, paper: papers[0] }]
  for (const { at, above, isQuestion, isAnswer } of others) {
    const exact = above.findLastIndex(line => paperByTitle.has(wordsOf(line))) // better than a similar name
    const place = !isAnswer ? titleIn(above, isQuestion) : exact >= 0 ? exact : above.findLastIndex(paperNamedBy)
    if (place < 0) continue

    const begin = at - above.length + place
    if (isAnswer) lines[begin] = { ...lines[begin], kind: 'answers' } // the title becomes the heading of the answers
    else {
      papers.push([])
      nameLastPaper(above)
    }
    cuts.push({ begin, paper: isAnswer ? paperNamedBy(above[place])! : papers.at(-1)! })
  }
  for (const [index, { begin, paper }] of cuts.entries()) {
    const part = lines.slice(begin, cuts[index + 1]?.begin)
    part.filter((line, at) => !at || isHeading(line) || line.written !== lines[0].written).forEach(line => paper.push(line)) // the title of the document can come again above the answers
  }
  return papers
}
