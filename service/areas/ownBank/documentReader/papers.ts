/** Cuts a document with several papers, so that each can be read alone. */
import { ASKING } from './lineKinds'
import type { Line } from './lines'
import { linesIn } from './lines'
import { holdsOptions, isOption } from './options'
import { withNumbersApart } from './plainLines'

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
  && wordsOf(line) !== '' && /^[^，。；？！:：]{1,40}$/.test(line.written.replace(/(?<=.)[(（][^()（）]*[)）]/g, ''))

/** "简述要约。", "？", a blank, or brackets that are empty or contain a short answer. */
const QUESTION = new RegExp(`^${ASKING}|[?？]|__|[(（][A-I√×✓✗对错\\s]*[)）]`)

/** Whether the first line asks something, together with the text below it. */
function asks([line, ...below]: Line[]): boolean {
  const end = below.findIndex(({ kind }) => kind !== 'text')
  const text = [line, ...end < 0 ? below : below.slice(0, end)].map(({ text }) => text).join(' ')
  return QUESTION.test(text) || holdsOptions(text)
}

/** Finds the first question of the document, and each number 1 of a question or an answer, with the lines between it and the text of the one above. */
function beginningsIn(lines: Line[]) {
  let [end, way, isList, nextInstruction] = [0, '', false, NaN]
  return lines.flatMap((line, at) => {
    const { kind, number, written, text } = line
    const isInstruction = number?.value === nextInstruction // below "注意事项："
    nextInstruction = kind === 'notes' ? 1 : isInstruction ? nextInstruction + 1 : NaN
    isList ||= kind === 'answers'
    const isContent = (number && !isInstruction) || (kind === 'answer' && text) || kind === 'explanation' || (kind === 'text' && isOption(written))
    if (!isContent) return []

    const above = lines.slice(end, at)
    end = at + 1
    if (!number || (way && number.value !== 1)) return []

    const isQuestion = !way || asks(lines.slice(at, at + 6))
    way ||= number.way
    isList &&= !isQuestion
    const isAnswer = isList || kind === 'entry'
    return isAnswer || number.way === way ? { at, above, isQuestion, isAnswer } : []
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

  /** Whether a topic such as "用电安全" can stand above this line: the first heading of a paper, or a question. */
  const mayFollowTopic = (line: Line | undefined, isQuestion: boolean) =>
    titles.length > 0 && (line ? isHeading(line) && line.names[0] === numeral : isQuestion)

  return (above: Line[], isQuestion: boolean) => above.findIndex((line, at) => repeated.has(wordsOf(line))
    || (mayBeTitle(line) && (forms.has(formOf(line)) || (line.isApart && (PAPER.test(line.written) || mayFollowTopic(above[at + 1], isQuestion))))))
}

/** Cuts "练习1答案：1.A 2.B" into the name of the paper and its answers. */
function withNamesApart(lines: Line[]): Line[] {
  const titles = lines.filter(mayBeTitle).map(wordsOf).join('\n')
  return lines.flatMap((line) => {
    const [, name = '', answers = ''] = (line.kind === 'text' && line.written.match(/^(.{1,20}?)[:：\s)）】]\s*(1\s?[.．、)）~～—–-].*)$/)) || []
    return name && titles.includes(wordsOf({ written: name })) ? [name, ...withNumbersApart([answers])].flatMap(linesIn) : line
  })
}

/** Returns the lines of each paper. A title above a question begins a paper, and a title above answers tells to which paper they belong. */
export function cutPapers(written: Line[]): Line[][] {
  const lines = withNamesApart(written)
  const [first, ...others] = beginningsIn(lines)
  if (!first) return [lines]

  const titleIn = titleFinder(lines, first.above)
  const papers: Line[][] = [[]]
  /** The papers by their titles. */
  const named = new Map<string, Line[]>()
  const keepTitles = (above: Line[]) => above.filter(mayBeTitle).forEach(title => named.set(wordsOf(title), papers.at(-1)!))
  /** The title that is meant by the name above answers: the same, or the only one that contains it. */
  function titleMeantBy(line: Line): string | undefined {
    const name = wordsOf(line)
    const similar = name && (mayBeTitle(line) || /^[(（].+[)）]$/.test(line.written)) ? [...named.keys()].filter(title => title.includes(name)) : []
    return named.has(name) ? name : similar.length === 1 ? similar[0] : undefined
  }

  keepTitles(first.above)
  const cuts = [{ begin: 0, paper: papers[0] }]
  for (const { at, above, isQuestion, isAnswer } of others) {
    const exact = above.findLastIndex(line => named.has(wordsOf(line)))
    const place = !isAnswer ? titleIn(above, isQuestion) : exact >= 0 ? exact : above.findLastIndex(titleMeantBy)
    if (place < 0) continue

    const begin = at - above.length + place
    if (isAnswer) lines[begin] = { ...lines[begin], kind: 'answers' }
    else {
      papers.push([])
      keepTitles(above)
    }
    cuts.push({ begin, paper: isAnswer ? named.get(titleMeantBy(above[place])!)! : papers.at(-1)! })
  }
  for (const [at, { begin, paper }] of cuts.entries()) {
    const part = lines.slice(begin, cuts[at + 1]?.begin)
    part.filter((line, at) => !at || line.written !== lines[0].written).forEach(line => paper.push(line)) // without the title of the document above its answers
  }
  return papers
}
