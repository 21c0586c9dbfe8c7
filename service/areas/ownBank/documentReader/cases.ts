/** Finds cases: texts with several questions. */
import { isHeadingLine } from './followingLines'
import type { Line, LineNumber } from './lineTypes'
import { beginsOptions, holdsOptions } from './options'
import { inAnyCase, pattern } from './pattern'
import { CHINESE_NUMBER, OPTION } from './words'

const asText = (written: string): Line => ({ kind: 'text', written, text: written })

/** "（二）某工程", "第二题（20分）某工程" and "2.材料：某工程" begin a case if "问题：" follows. */
const CASE = pattern`
  ^(（(?<numeral>${CHINESE_NUMBER})）|第(?<place>${CHINESE_NUMBER})题[、．：]?( （[^（）]*分）)?)`

/** "资料二" continues the text of "资料一" until questions have come. */
const MATERIAL = pattern`^[【（]?(案例)?(案情|背景|资料|材料)`

/** Makes a case of these lines. Numbered lines in its text are events, not questions. */
function caseOf(lines: Line[]): Line[] {
  const [{ kind, written, text, numeral, number }, ...others] = lines
  const { 0: mark, groups } = kind === 'case' ? { 0: written } : written.match(CASE) ?? [number ? written.slice(0, written.length - text.length) : '']
  const below = others.filter(({ kind, numeral }) => kind !== 'case' || numeral).map(({ written }) => written)
  const texts = [written.slice(mark.length).trim(), ...below].filter(Boolean)
  const own = numeral ?? groups?.numeral ?? groups?.place ?? (number && `${number.value}.`)
  const name = own ?? texts.join() // without a name, `walk.ts` would take the first case for the title of the document
  return [{ kind: 'case', written: mark, text: '', numeral: name }, ...texts.map(asText)]
}

const WIDER_HEADINGS = new Set<string>(['chapter', 'section'])
const ANSWERS = new Set<string>(['questions', 'answers', 'answer', 'explanation'])
const BEGINS_OPTION = inAnyCase(pattern`^(□|${OPTION})`)

/** Whether options or an answer come before the next number. */
function isQuestion([line, ...below]: Line[]): boolean {
  const end = below.find(({ kind, written }) => kind !== 'text' || beginsOptions(written))
  return holdsOptions(line.text) || end?.kind === 'text' || end?.kind === 'answer'
}

/**
 * Makes a case of the text above each "问题：". The text begins at "案例一" or a similar mark, or below a heading, an option or an answer.
 * It can also begin at a number, if the questions below it are numbered in another way: "2.某患者" above "（1）诊断".
 */
export function withCases(lines: Line[]): Line[] {
  const found: Line[] = []
  let begin = /^[^，。:：]+$/.test(lines[0]?.written) ? 1 : 0 // the title of the document
  /** Whether the next number belongs to a question of the last case, or to its answer. */
  let isAsked = false
  /** The last number that isn't inside of a case, and the place of its line if a case can begin there. */
  let outer: LineNumber | undefined
  let opened = -1
  for (const [at, line] of lines.entries()) {
    const { kind, written } = line
    const number = kind === 'numbered' ? line.number : undefined
    const next = kind === 'questions' ? lines.slice(at + 1, at + 3).find(({ kind }) => kind !== 'questions')?.number : number
    const isInner = !!outer && !!next && next.way !== outer.way
    const hasOwnOptions = beginsOptions(found[opened]?.text ?? '') // "1.A.甲" above "B.乙" and "（1）丙"
    const hasOptionsAbove = hasOwnOptions && holdsOptions(found.slice(opened).map(({ written }) => written).join(' '))
    const asksParts = !!outer && opened >= 0 && /^要求[:：]?$/.test(written) && lines[at + 1]?.kind !== 'questions'
    const asks = (kind === 'questions' && !asksParts)
      || (number?.value === 1 && isInner && opened >= 0 && (hasOptionsAbove || isQuestion(lines.slice(at, at + 30))))
    const from = !outer || opened < 0 || (next && !isInner) ? begin : isInner ? opened : found.length
    const above = asks && from < found.length ? caseOf(found.splice(from)) : []
    for (const line of above) found.push(line) // `push(...above)` fails with 120,000 lines
    if (asks) opened = -1

    const mayBeginAgain = isAsked || (at > 0 && isHeadingLine(lines[at - 1]))
    const continuesCount = outer ? number?.way === outer.way && (mayBeginAgain || !(number.value <= outer.value)) : isAsked || begin === found.length
    if (number && continuesCount) [outer, opened] = [number, found.length]
    const sharesTextAbove = kind === 'shared' && /题[。：:]?$/.test(written) && !!lines[at + 1]?.number && begin < found.length
    if (sharesTextAbove) found.splice(begin + Number(found[begin].kind === 'case'), 0, { ...line, text: '' })
    found.push(sharesTextAbove ? asText(line.text) : line)

    const continuesText = opened >= 0 && MATERIAL.test(written)
    const isMarked = (kind === 'case' || CASE.test(written)) && !continuesText
    const isOption = BEGINS_OPTION.test(written) && !hasOwnOptions
    const endsText = isOption || WIDER_HEADINGS.has(kind) || ANSWERS.has(kind) || (isAsked && !!line.number)
    if (isMarked || endsText) begin = found.length - Number(isMarked)
    if (isMarked) opened = begin
    else if (endsText && !number) opened = -1
    if (isMarked || WIDER_HEADINGS.has(kind)) outer = undefined

    const listsEvents = kind === 'text' && /[:：]$/.test(written) // "发生如下事件："
    isAsked = ANSWERS.has(kind) || asks || (isAsked && !isMarked && !listsEvents && !WIDER_HEADINGS.has(kind))
  }
  return found
}
