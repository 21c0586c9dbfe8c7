/** Finds cases: texts with several questions. */
import type { Line } from './lineTypes'
import { beginsOptions } from './options'
import { inAnyCase, pattern } from './pattern'
import { CHINESE_NUMBER, OPTION } from './words'

const asText = (written: string): Line => ({ kind: 'text', written, text: written })

/** "（二）某工程", "第二题（20分）某工程" and "2.材料：某工程" begin a case if "问题：" follows. */
const CASE = pattern`
  ^(（(?<numeral>${CHINESE_NUMBER})）|第(?<place>${CHINESE_NUMBER})题[、．：]?( （[^（）]*分）)?
  |\d{1,3}[．、] (?=(案例|材料|资料|背景)：))`

/** Makes a case of the lines above "问题：". Numbered lines in its text are events, not questions. */
function caseOf(lines: Line[]): Line[] {
  const [{ kind, written, numeral, number }, ...others] = lines
  const { 0: mark, groups } = kind === 'case' ? { 0: written } : written.match(CASE) ?? ['']
  const below = others.filter(({ kind, numeral }) => kind !== 'case' || numeral).map(({ written }) => written)
  const texts = [written.slice(mark.length).trim(), ...below].filter(Boolean)
  const own = numeral ?? groups?.numeral ?? groups?.place ?? (number && `${number.value}.`)
  const name = own ?? texts.join() // without a name, `walk.ts` would take the first case for the title of the document
  return [{ kind: 'case', written: mark, text: '', numeral: name }, ...texts.map(asText)]
}

/** "1.某患者" is a case if "（1）诊断" below it has options of its own. */
const withInnerQuestions = (lines: Line[]): Line[] => lines.flatMap((line, at) => {
  const [inner, below] = lines.slice(at + 1, at + 3)
  const isInner = inner?.number?.value === 1 && inner.number.way !== line.number?.way
  return line.kind === 'numbered' && isInner && below && beginsOptions(below.written) ? caseOf([{ ...asText(line.text), number: line.number }]) : line
})

const WIDER_HEADINGS = new Set<string>(['chapter', 'section'])
const ANSWERS = new Set<string>(['questions', 'answers', 'answer', 'explanation'])
const BEGINS_OPTION = inAnyCase(pattern`^(□|${OPTION})`)

/** Makes a case of the text above each "问题：". The text begins at "案例一" or a similar mark, or below a heading, an option or an answer. */
export function withCases(lines: Line[]): Line[] {
  const found: Line[] = []
  let begin = /^[^，。:：]+$/.test(lines[0]?.written) ? 1 : 0 // the title of the document
  /** Whether the next number belongs to a question of the last case, or to its answer. */
  let isAsked = false
  for (const [at, line] of lines.entries()) {
    const { kind, written } = line
    const above = kind === 'questions' && begin < found.length ? caseOf(found.splice(begin)) : []
    for (const line of above) found.push(line) // `push(...above)` fails with 120,000 lines
    found.push(line)

    const isMarked = kind === 'case' ? lines[at - 1]?.kind !== 'case' : CASE.test(written)
    const endsText = BEGINS_OPTION.test(written) || WIDER_HEADINGS.has(kind) || ANSWERS.has(kind) || (isAsked && kind !== 'text')
    if (isMarked || endsText) begin = found.length - Number(isMarked)

    const listsEvents = kind === 'text' && /[:：]$/.test(written) // "发生如下事件："
    isAsked = ANSWERS.has(kind) || (isAsked && !isMarked && !listsEvents && !WIDER_HEADINGS.has(kind))
  }
  return withInnerQuestions(found)
}
