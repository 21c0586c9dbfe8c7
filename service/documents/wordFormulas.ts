/** Writes the formulas of a Word document on one line: "1/2", "√3" and "x²". */
import type { AnyNode, Element } from 'domhandler'
import { isTag } from 'domhandler'
import { DomUtils } from 'htmlparser2'
import { SMALL_SIGNS } from './wordSigns'
import { child } from './wordXml'

const small = (text: string, place: string) =>
  [...text].every(sign => sign in SMALL_SIGNS[place]) ? text.replace(/./g, sign => SMALL_SIGNS[place][sign]) : undefined

const raised = (text: string) => small(text, 'superscript') ?? (/^[°∘′″*]/.test(text) ? text : `^${inBrackets(text)}`)
const lowered = (text: string) => small(text, 'subscript') ?? text

/** A number, a letter, a word, or a text in brackets, also with a root or a power. */
const SINGLE = /^√?(?:\d+(?:\.\d+)?|\p{L}|[\u4E00-\u9FFF]+|[(（][^()（）]*[)）])[^\p{L}\d()（）+−=/-]*$/u
const SUM = /.[+−±=/-]/

const inBrackets = (text: string) => SINGLE.test(text) ? text : `(${text})`
const fraction = (top: string, bottom: string) => `${SUM.test(top.replace(/[(（][^()（）]*[)）]/g, '')) ? `(${top})` : top}/${inBrackets(bottom)}`
const root = (text: string, degree = '') => `${raised(degree)}√${inBrackets(text)}`

type Part = (tag: string, separator?: string) => string
/** A sign that the formula sets for itself, such as its brackets. */
type Sign = (tag: string) => string | undefined

/** The ways to write a formula, by its tag. The parts of all others follow each other. */
const FORMULAS: Record<string, (part: Part, sign: Sign) => string> = {
  'm:f': part => fraction(part('m:num'), part('m:den')),
  'm:rad': part => root(part('m:e'), part('m:deg')),
  'm:sSup': part => part('m:e') + raised(part('m:sup')),
  'm:sSub': part => part('m:e') + lowered(part('m:sub')),
  'm:sSubSup': part => part('m:e') + lowered(part('m:sub')) + raised(part('m:sup')),
  'm:sPre': part => raised(part('m:sup')) + lowered(part('m:sub')) + part('m:e'),
  'm:nary': (part, sign) => (sign('m:chr') ?? '∫') + lowered(part('m:sub')) + raised(part('m:sup')) + part('m:e'),
  'm:limLow': part => `${part('m:e')}(${part('m:lim')})`,
  'm:d': (part, sign) => (sign('m:begChr') ?? '(') + part('m:e', sign('m:sepChr') ?? '|') + (sign('m:endChr') ?? ')'),
  'm:eqArr': part => part('m:e', '，'),
}

/** Keeps a whole number apart from the fraction behind it: "1 1/2" is not "11/2". */
const behind = (before: string, text: string) => /\d$/.test(before) && /^\d+\//.test(text) ? ` ${text}` : text

function textOf(node: AnyNode): string {
  if (!isTag(node)) return ''
  if (node.name === 'm:t' || node.name === 'w:t') return DomUtils.textContent(node)

  const part: Part = (tag, separator = '') => node.children.filter(isTag).filter(({ name }) => name === tag).map(textOf).join(separator)
  const sign: Sign = tag => child(tag, child(`${node.name}Pr`, node))?.attribs['m:val']
  return FORMULAS[node.name]?.(part, sign) ?? node.children.reduce((whole, inner) => whole + behind(whole, textOf(inner)), '')
}

export const formulaText = (formula: Element) => behind(formula.prev ? DomUtils.textContent(formula.prev) : '', textOf(formula))

/** The ways to write the commands of an equation field, by their first letter. */
const COMMANDS: Record<string, (parts: string[], command: string) => string> = {
  f: ([top, bottom = '']) => fraction(top, bottom),
  r: parts => root(parts.at(-1)!, parts.at(-2)),
  s: ([text], command) => /\\up/i.test(command) ? raised(text) : lowered(text),
  o: parts => parts.join('').replace(/^○(1?\d|20)$/, (_, number) => String.fromCharCode(0x245F + Number(number))), // "①"
}

/** The text of a field from an older version of Word: "EQ \f(1,2)" is "1/2". Empty for all other fields. */
export function fieldText(code: string): string {
  let text = code.trim().match(/^EQ\s+(.*)/is)?.[1] ?? ''
  while (/\([^()]*\)/.test(text)) { // begins with the innermost command
    text = text.replace(/((?:\\[a-z]+\d*\s?)*)\(([^()]*)\)/gi, (_, command: string, inside: string) => {
      const parts = inside.split(/[,;]/)
      return (command ? COMMANDS[command[1].toLowerCase()]?.(parts, command) ?? parts.join('') : `（${inside}）`).replaceAll('(', '（').replaceAll(')', '）')
    })
  }
  return text.replaceAll('（', '(').replaceAll('）', ')')
}
