/** Finds cases: texts with several questions. */
import type { Line } from './lineTypes'
import { beginsOptions, holdsOptions, isOption } from './options'
import { inAnyCase, pattern } from './pattern'
import { CHINESE_NUMBER, OPTION } from './words'

const asText = (written: string): Line => ({ kind: 'text', written, text: written })

/** "（二）某工程" and "第二题（20分）某工程" begin a case if "问题：" follows. */
const CASE = pattern`^(（(?<numeral>${CHINESE_NUMBER})）|第(?<place>${CHINESE_NUMBER})题[、．：]?( （[^（）]*分）)?)`
/** "资料二" continues the text of "资料一" until questions have come. */
const MATERIAL = pattern`^[【（]?(案例)?(案情|背景|资料|材料)`

/** Makes a case of these lines. Numbered lines in its text are events, not questions. */
function caseOf(lines: Line[]): Line[] {
  const [{ kind, written, text, numeral, number }, ...others] = lines
  const named = written.match(CASE)
  const mark = kind === 'case' ? written : named?.[0] ?? (number ? written.slice(0, written.length - text.length) : '')
  const below = others.filter(({ kind, numeral }) => kind !== 'case' || numeral).map(({ written }) => written)
  const texts = [written.slice(mark.length).trim(), ...below].filter(Boolean)
  const own = numeral ?? named?.groups!.numeral ?? named?.groups!.place ?? (number && `${number.value}.`)
  const name = own ?? texts.join() // without a name, `walk.ts` would take the first case for the title of the document
  return [{ kind: 'case', written: mark, text: '', numeral: name }, ...texts.map(asText)]
}

const namesCase = ({ kind, written }: Line) => kind === 'case' || CASE.test(written)

interface Beginning {
  /** The place of the first line of the text. */
  at: number
  /** Whether the text begins with a name such as "案例一", or with a number. Undefined if nothing marks it. */
  mark?: 'name' | 'number'
}

/**
 * Finds the text of a case in the lines above its first question. It begins
 * - at the last name: "案例一"
 * - at the last number that is written in the `outer` way: "2.某患者" above "（1）诊断"
 * - otherwise below the last question or answer.
 * All other numbers are events in the text. They stand below a name, or below a line such as "发生如下事件：".
 */
function beginningIn(lines: Line[], outer?: string): Beginning {
  let text: Beginning = { at: 0 }
  let areEvents = false
  for (const [at, line] of lines.entries()) {
    const { kind, written, number } = line
    const isName = namesCase(line) && !(text.mark && MATERIAL.test(written))
    if (isName) text = { at, mark: 'name' }
    else if (kind === 'numbered' && !number!.isDecimal && !areEvents) {
      if (number!.way === outer) text = { at, mark: 'number' }
      else if (!text.mark) text = { at: at + 1 }
    }
    areEvents ||= isName || (kind === 'text' && /[:：]$/.test(written))
  }
  return text
}

/** Whether the first line is a question with its own options or answer. */
function isQuestion([line, ...below]: Line[]): boolean {
  const end = below.find(({ kind, written }) => kind !== 'text' || beginsOptions(written))
  return holdsOptions(line.text) || end?.kind === 'text' || end?.kind === 'answer'
}

const endsOptions = ({ kind, text }: Line) => holdsOptions(text) || (kind === 'text' && isOption(text))

const ENDS = new Set<string>(['chapter', 'section', 'questions', 'answers', 'answer', 'explanation'])
const BEGINS_OPTION = inAnyCase(pattern`^(□|${OPTION})`)

/** Makes a case of the text above each "问题：", and above the first question that is numbered in another way than the text. */
export function withCases(lines: Line[]): Line[] {
  const found: Line[] = []
  /** The place below the last heading, option or answer. */
  let begin = lines.length > 0 && !namesCase(lines[0]) && /^[^，。:：]+$/.test(lines[0].written) ? 1 : 0 // the title of the document
  let lastNumbered: Line | undefined
  const main = lines.find(({ kind }) => kind === 'numbered')?.number!.way

  /** The place where the text of a case begins that ends above this line. Without such a text, the end of the lines. */
  function textAbove(at: number): number {
    const { kind, written, number } = lines[at]
    const first = lines.slice(at, at + 3).find(({ kind }) => kind !== 'questions')?.number
    const above = found.slice(begin)
    const text = beginningIn(above, first?.way === main ? undefined : main)
    const hasEvents = above.slice(text.at).some(line => line.number && line.number.way !== main)
    const asksParts = text.mark === 'number' && (!first || (/^要求[:：]?$/.test(written) && lines[at + 1]?.kind !== 'questions'))
    const isInside = text.mark === 'number' ? number?.value === 1 : text.mark === 'name' && number?.way === main && hasEvents
    return (kind === 'questions' ? !asksParts : isInside) ? begin + text.at : found.length
  }

  for (const [at, line] of lines.entries()) {
    const { kind, written } = line
    const beginsWithOption = !!lastNumbered && beginsOptions(lastNumbered.text) // "1.A.甲" above "B.乙" and "（1）丙"
    const isBelowOptions = beginsWithOption && endsOptions(lines[at - 1])
    const mayAsk = kind === 'questions' || (kind === 'numbered' && (isBelowOptions || isQuestion(lines.slice(at, at + 30))))
    const above = mayAsk ? found.splice(textAbove(at)) : []
    for (const line of above.length ? caseOf(above) : []) found.push(line) // `push(...above)` fails with 120,000 lines

    const sharesTextAbove = kind === 'shared' && /题[。：:]?$/.test(written) && !!lines[at + 1]?.number && begin < found.length
    if (sharesTextAbove) found.splice(begin + Number(found[begin].kind === 'case'), 0, { ...line, text: '' })
    found.push(sharesTextAbove ? asText(line.text) : line)

    const endsText = ENDS.has(kind) || (BEGINS_OPTION.test(written) && !beginsWithOption)
    if (endsText || above.length) begin = found.length
    if (endsText) lastNumbered = undefined
    if (kind === 'numbered') lastNumbered = line
  }
  return found
}
