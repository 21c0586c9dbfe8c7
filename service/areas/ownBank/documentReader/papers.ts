/** Cuts a document with several papers, so that each can be read alone. */
import { ASKING } from './lineKinds'
import type { Line } from './lines'
import { linesIn } from './lines'
import { holdsOptions, isOption } from './options'
import { withNumbersApart } from './plainLines'
import { ONLY_ANSWERS } from './shortAnswers'

/** Words in the titles of papers. "考核" is not one of them, because it often stands in answers. */
const PAPER = /卷|试题|真题|模拟|练习|训练|测[试验]|考试|作业/

const wordsOf = ({ written }: Pick<Line, 'written'>) => written.normalize('NFKC').replace(/参考答案|答案|[^\p{L}\p{N}]/gu, '')
/** The same text for "练习一" and "练习二". */
const formOf = (line: Line) => wordsOf(line).replace(/[\dA-Z一二三四五六七八九十甲乙丙丁]+/g, '1').slice(-3)

/** Whether the line is a heading inside a paper: "二、判断题", "案例一", "三、火眼金睛". */
const isHeading = ({ kind, names }: Line) => kind === 'section' || kind === 'case' || (kind === 'title' && names.length > 0)

const KINDS_OF_TITLES = new Set(['text', 'title', 'chapter', 'answers'])
/** Whether the line can be a title, because it is short and no sentence. Remarks in brackets don't count. */
const mayBeTitle = (line: Line) => KINDS_OF_TITLES.has(line.kind) && !isHeading(line)
  && /^[^，。；？！:：]{1,40}$/.test(line.written.replace(/(?<=.)[(（][^()（）]*[)）]/g, ''))

/** "简述要约。", "？", a blank, or brackets that are empty or contain a short answer. */
const QUESTION = new RegExp(`^${ASKING}|[?？]|__|[(（]\\s*(?:(?:[A-I]+|[√×✓✗对错])\\s*)?[)）]`)

/** Whether the first line asks something, together with the text below it. */
function asks([line, ...below]: Line[]): boolean {
  const end = below.findIndex(({ kind }) => kind !== 'text')
  const text = [line, ...end < 0 ? below : below.slice(0, end)].map(({ text }) => text).join(' ')
  return QUESTION.test(text) || holdsOptions(text)
}

/** Finds the places where the numbers begin: the first number, and each number 1. `above` are the lines since the last question or answer. */
function beginningsIn(lines: Line[]) {
  let [end, isFirst, isList, nextInstruction] = [0, true, false, NaN]
  return lines.flatMap((line, at) => {
    const { kind, number, written, text } = line
    const isInstruction = number?.value === nextInstruction // below "注意事项："
    nextInstruction = kind === 'notes' ? 1 : isInstruction ? nextInstruction + 1 : NaN
    isList ||= kind === 'answers'
    const isContent = (number && !isInstruction) || (kind === 'answer' && text) || kind === 'explanation' || (kind === 'text' && isOption(written))
    if (!isContent) return []

    const above = lines.slice(end, at)
    const last = lines[end - 1]
    const mayContinue = !!last && (isList || last.kind === 'answer' || last.kind === 'explanation') && !ONLY_ANSWERS.test(last.text)
    end = at + 1
    if (!number || (number.value !== 1 && !isFirst)) return []

    const isQuestion = isFirst || asks(lines.slice(at, at + 6))
    isFirst = false
    isList &&= !isQuestion
    return { at, above, mayContinue, isQuestion, isAnswer: isList || kind === 'entry' }
  })
}

/** Returns a function that finds the place of the title above the first question of a paper. `top` are the lines above the first question of the document. */
function titleFinder(lines: Line[], top: Line[]) {
  const titles = top.filter(mayBeTitle)
  const forms = new Set(titles.map(formOf))
  const answers = lines.slice(lines.findIndex(({ kind }) => kind === 'answers'))
  const aboveAnswers = answers.filter((line, at) => mayBeTitle(line) && answers[at + 1]?.number?.value === 1)
  const repeated = new Set([...top.slice(0, 1), ...aboveAnswers].map(wordsOf).filter(Boolean))
  const numeral = top.find(isHeading)?.names[0]

  /** Whether the line is a topic such as "用电安全", directly above a question or the first heading of a paper. */
  const isTopic = ({ isApart }: Line, below: Line | undefined, isQuestion: boolean) =>
    titles.length > 0 && isApart && (below ? isHeading(below) && below.names[0] === numeral : isQuestion)

  return (above: Line[], isQuestion: boolean, mayContinue: boolean) => above.findIndex((line, at) => repeated.has(wordsOf(line))
    || (mayBeTitle(line) && ((PAPER.test(line.written) && (line.isApart || !mayContinue)) || forms.has(formOf(line)) || isTopic(line, above[at + 1], isQuestion))))
}

/** Cuts "练习1答案：1.A 2.B" into the name of the paper and its answers. */
function withNamesApart(lines: Line[]): Line[] {
  const titles = lines.filter(mayBeTitle).map(wordsOf).join('\n')
  return lines.flatMap((line) => {
    const [, name = '', answers = ''] = (line.kind === 'text' && line.written.match(/^(.{1,20}?)[:：\s)）】]\s*(1\s?[.．、)）~～—–-].*)$/)) || []
    const words = wordsOf({ written: name })
    return words && titles.includes(words) ? [name, ...withNumbersApart([answers])].flatMap(linesIn) : line
  })
}

/** Returns the lines of each paper. Lines without a title stay with the text above them. */
export function cutPapers(written: Line[]): Line[][] {
  const lines = withNamesApart(written)
  const [first, ...others] = beginningsIn(lines)
  if (!first) return [lines]

  const titleIn = titleFinder(lines, first.above)
  let [paper, begin]: [Line[], number] = [[], 0]
  const papers = [paper]
  /** The papers by their titles. */
  const named = new Map(first.above.filter(mayBeTitle).map(title => [wordsOf(title), paper]))
  /** Finds the paper with this title, or the only one whose title contains it. */
  function paperNamed(title: Line) {
    const name = wordsOf(title)
    const similar = name && (mayBeTitle(title) || /^[(（].+[)）]$/.test(title.written)) ? [...named.keys()].filter(title => title.includes(name)) : []
    return named.get(name) ?? (similar.length === 1 ? named.get(similar[0]) : undefined)
  }
  /** Adds the lines up to this place to the current paper, and the later ones to `next`. */
  function turnTo(next: Line[], place: number) {
    for (const line of lines.slice(begin, place)) paper.push(line)
    ;[paper, begin] = [next, place]
  }

  for (const { at, above, isQuestion, mayContinue, isAnswer } of others) {
    const exact = isAnswer ? above.findLastIndex(title => named.has(wordsOf(title))) : -1
    const place = exact >= 0 ? exact : isAnswer ? above.findLastIndex(title => !!paperNamed(title)) : lines[at].number!.way === lines[first.at].number!.way ? titleIn(above, isQuestion, mayContinue) : -1
    if (place < 0) continue

    turnTo(isAnswer ? paperNamed(above[place])! : [], at - above.length + place)
    if (isAnswer) lines[begin] = { ...lines[begin], kind: 'answers' }
    else {
      papers.push(paper)
      for (const title of above.filter(mayBeTitle)) named.set(wordsOf(title), paper)
    }
  }
  turnTo([], lines.length)
  return papers
}
