/** Writes the formulas of a Word document on one line: "1/2", "√3" and "x²". */
import type { AnyNode, Element } from 'domhandler'
import { isTag } from 'domhandler'
import { DomUtils } from 'htmlparser2'
import { child } from './wordXml'

const smallSigns = (small: string) => Object.fromEntries([...'0123456789+-−–－=ikn'].map((sign, at) => [sign, small[at]]))

/** The characters for raised and lowered signs. */
const SMALL_SIGNS: Record<string, Record<string, string>> = {
  superscript: smallSigns('⁰¹²³⁴⁵⁶⁷⁸⁹⁺⁻⁻⁻⁻⁼ⁱᵏⁿ'),
  subscript: smallSigns('₀₁₂₃₄₅₆₇₈₉₊₋₋₋₋₌ᵢₖₙ'),
}

/**
 * Writes raised and lowered signs with their own characters, since 10⁹ is not 109 and 2ⁿ is not 2n.
 * If one of the signs has none, the text stays: "1st". With a plus or minus, it gets brackets: "2^(x-1)".
 */
export function shifted(text: string, place: string) {
  const signs = SMALL_SIGNS[place] ?? {}
  const haveAll = [...text].every(sign => sign in signs || /[\s\p{P}]/u.test(sign))
  if (haveAll) return text.replace(/./g, sign => signs[sign] ?? sign)
  return place === 'superscript' && /[+−–－-]/.test(text) ? `^(${text})` : text
}

const small = (text: string, place: string) =>
  [...text].every(sign => sign in SMALL_SIGNS[place]) ? text.replace(/./g, sign => SMALL_SIGNS[place][sign]) : undefined

/** A number, a letter, a word or a text in brackets, perhaps with a root or small signs. All other texts need brackets. */
const SINGLE = /^√?(?:[\d.]+|[a-zα-ω]|[\u4E00-\u9FFF]+|\([^()]*\))[¹²³⁰-₋]*$/i
const inBrackets = (text: string) => SINGLE.test(text) ? text : `(${text})`

const raised = (text: string) => small(text, 'superscript') ?? (/^[°∘′]/.test(text) ? text : `^${inBrackets(text)}`)
const lowered = (text: string) => small(text, 'subscript') ?? text

/** Writes the parts of a formula that have this tag. */
type Part = (tag: string, separator?: string) => string
/** A sign that the formula sets for itself, such as its brackets. */
type Sign = (tag: string) => string | undefined

/** The ways to write a formula, by its tag. The parts of all others follow each other. */
const FORMULAS: Record<string, (part: Part, sign: Sign) => string> = {
  'm:f': part => `${inBrackets(part('m:num'))}/${inBrackets(part('m:den'))}`,
  'm:rad': part => `${raised(part('m:deg'))}√${inBrackets(part('m:e'))}`,
  'm:sSup': part => part('m:e') + raised(part('m:sup')),
  'm:sSub': part => part('m:e') + lowered(part('m:sub')),
  'm:sSubSup': part => part('m:e') + lowered(part('m:sub')) + raised(part('m:sup')),
  'm:nary': (part, sign) => (sign('m:chr') ?? '∫') + lowered(part('m:sub')) + raised(part('m:sup')) + part('m:e'),
  'm:d': (part, sign) => (sign('m:begChr') ?? '(') + part('m:e') + (sign('m:endChr') ?? ')'),
  'm:eqArr': part => part('m:e', '，'),
}

/** Whether this is a fraction behind a number, which needs a space: "1 1/2" is not "11/2". */
const isBehindNumber = ({ name, prev }: Element) => name === 'm:f' && !!prev && /\d$/.test(DomUtils.textContent(prev))

export function formulaText(node: AnyNode): string {
  if (!isTag(node)) return ''
  if (node.name === 'm:t' || node.name === 'w:t') return DomUtils.textContent(node)

  const part: Part = (tag, separator = '') => node.children.filter(inner => isTag(inner) && inner.name === tag).map(formulaText).join(separator)
  const sign: Sign = tag => child(tag, child(`${node.name}Pr`, node))?.attribs['m:val']
  const text = FORMULAS[node.name]?.(part, sign) ?? node.children.map(formulaText).join('')
  return isBehindNumber(node) ? ` ${text}` : text
}
