/** Finds the answers that a Word document writes in their own colour: below its questions, behind them or in their blanks. */
import { BLANK } from './documentReader/answers'
import { linesIn } from './documentReader/lines'
import type { Line } from './documentReader/lineTypes'
import { INNER_WAYS } from './documentReader/numbers'
import { holdsOptions, isOption } from './documentReader/options'
import { pattern } from './documentReader/pattern'
import { ONLY_ANSWERS } from './documentReader/shortAnswers'
import { COLOURED, underlined, WITHOUT_NUMBER, withoutMarks } from './documentReader/underlines'
import { ANSWER_MARK } from './documentReader/words'

interface WordLine {
  /** Its place in the document. */
  at: number
  text: string
  /** The question in front of it, on the same line: "1.什么是甲？". */
  question?: string
  isColoured: boolean
  kind: Line['kind'] | 'options' | 'aside'
  number?: Line['number']
}

/** A remark such as "（重点）". */
const REMARK = pattern`^（[^（）]*）$`

function wordLine(text: string, at: number, isColoured: boolean, question?: string): WordLine {
  const [line] = text ? linesIn(text) : []
  const isAside = !line || (line.kind === 'text' && !line.text)
  return { at, text, question, isColoured, kind: isAside ? 'aside' : isOption(text) || holdsOptions(text) ? 'options' : line.kind, number: line?.number }
}

/** Cuts "1.什么是甲？乙" into two lines if only "乙" is coloured. */
function wordLines(text: string, at: number, uncoloured: string): WordLine[] {
  const answer = text.startsWith(uncoloured) ? text.slice(uncoloured.length).trim() : ''
  const isCut = /^\d.*[？?。]$/.test(uncoloured) && /[^A-I√×对错\s]/.test(answer) && !REMARK.test(answer)
  return isCut ? [wordLine(uncoloured, at, false), wordLine(answer, at, true, uncoloured)] : [wordLine(text, at, !uncoloured)]
}

/** Puts lines that follow each other into a group if all or none of them are coloured. A heading begins a new group. */
function groupsOf(lines: WordLine[]): WordLine[][] {
  const groups: WordLine[][] = []
  for (const [at, line] of lines.entries()) {
    if (at && line.isColoured === lines[at - 1].isColoured && line.kind !== 'section') groups.at(-1)!.push(line)
    else groups.push([line])
  }
  return groups
}

const hasNextNumber = ({ number }: WordLine, above?: WordLine) =>
  number?.value === (above?.number?.value ?? 0) + 1 && (!above?.number || number.way === above.number.way)

/** The end of a judgement with its answer. */
const ENDS_WITH_VERDICT = pattern`（\s{0,9}[√×对错]\s{0,9}）。?$`

/** Whether coloured lines are the answer to the question above them. Below several questions without answers, they can also be a heading. */
function roleOf([first]: WordLine[], above: WordLine[], below?: WordLine): 'answer' | 'unsure' | 'other' | undefined {
  const [question, before] = above.filter(({ kind }) => kind !== 'text').reverse()
  if (!question || question.kind === 'options' || /^(?:options|explanation|remark)$/.test(first.kind)) return undefined
  if (hasNextNumber(first, question) || !/^(?:text|numbered|answers?)$/.test(first.kind) || REMARK.test(first.text) || below?.kind === 'options') return 'other'

  const asks = /^(?:numbered|maybeHeading)$/.test(question.kind) || (question.kind === 'section' && question !== above.at(-1) && below?.kind !== 'numbered')
  const continues = !!below && (/^(?:text|answers?|explanation|questions)$/.test(below.kind) || INNER_WAYS.has(below.number?.way ?? ''))
  if (!asks || continues || ENDS_WITH_VERDICT.test(above.at(-1)!.text)) return undefined
  const isSecond = !!before?.number && !INNER_WAYS.has(before.number.way) && hasNextNumber(question, before)
  return !isSecond ? 'answer' : first.kind === 'text' ? 'unsure' : undefined // "答案" below several questions begins a list
}

/** The mark of an answer, if it has one. */
const MARK = pattern`^(${ANSWER_MARK}|[答解]：)?`
const HEADING = pattern`^${ANSWER_MARK}`

/**
 * Puts "答：" in front of these answers. Returns the new text of their lines, by the places of the lines. `uncoloured` has the words
 * of each line that are not in the colour of the answers.
 */
export function writtenAnswers(texts: string[], uncoloured: string[]): [number, string][] {
  const groups = groupsOf(texts.flatMap((text, at) => wordLines(text, at, uncoloured[at])).filter(({ kind }) => kind !== 'aside'))
  const roles = groups.map((group, at) => at && group[0].isColoured ? roleOf(group, groups[at - 1], groups[at + 1]?.[0]) : undefined)
  const [answers, doubts] = [/answer/, /unsure|other/].map(role => roles.filter(found => role.test(found ?? '')).length)
  const found = groups.filter((_, at) => roles[at] === 'answer' || roles[at] === 'unsure')
  if (found.length < 2 || answers < doubts) return []

  return found.flatMap((group) => {
    const isMarked = !!group[0].text.match(MARK)![0] || group.some(({ text }) => HEADING.test(text)) // but not "5-2=3" above "答：三个"
    return group.map(({ at, text, kind, question }, place): [number, string] => {
      const mark = place || isMarked ? '' : '答：'
      const answer = kind === 'explanation' ? text : text.replace(MARK, `$&${WITHOUT_NUMBER}`)
      return [at, `${question ? `${question}\n` : ''}${mark}${answer}`]
    })
  })
}

/**
 * The coloured words of a numbered question without blanks can be its answers, like underlined ones. Behind "1.甲：" or "1+2=", they
 * fill a line. "√" at the end is read without marks.
 */
export function withColouredBlanks(line: string): string {
  const mayBeFilled = /^\s*\d+[\s.．、)）]/.test(line) && !BLANK.test(line) && /^(?:numbered|text)$/.test(linesIn(withoutMarks(line).trim())[0].kind)
  return line.replace(COLOURED, (found, words: string, at: number) => {
    const isLast = line.endsWith(found)
    if (!mayBeFilled || (isLast && ONLY_ANSWERS.test(words))) return words
    return underlined(isLast && /[:：=]\s*$/.test(line.slice(0, at)) ? ` ${words} ` : words)
  })
}
