import { cleanHtml } from './cleanHtml'

const BLOCKS = /^(blockquote|caption|center|d[dlt]|div|h[1-6r]|li|[ou]l|p|pre|table|tr)$/

/** Raised and lowered characters that plain text can contain. */
const RAISED = new Map(Object.entries({ '0': '⁰', '1': '¹', '2': '²', '3': '³', '4': '⁴', '5': '⁵', '6': '⁶', '7': '⁷', '8': '⁸', '9': '⁹', '+': '⁺', '-': '⁻', '−': '⁻', 'n': 'ⁿ' }))
const LOWERED = new Map(Object.entries({ '0': '₀', '1': '₁', '2': '₂', '3': '₃', '4': '₄', '5': '₅', '6': '₆', '7': '₇', '8': '₈', '9': '₉', '+': '₊', '-': '₋', '−': '₋' }))

const inSmall = (text: string, signs: Map<string, string>) =>
  [...text].every(sign => signs.has(sign)) ? [...text].map(sign => signs.get(sign)).join('') : undefined

/** Puts a part of a formula in brackets, unless it is a single number or word. */
const asTerm = (text: string) => /^(\p{L}*|[\d.]*)$/u.test(text) ? text : `(${text})`
const raised = (text: string) => inSmall(text, RAISED) ?? `^${asTerm(text)}`
const lowered = (text: string) => inSmall(text, LOWERED) ?? text

/** Elements whose position has a meaning, such as powers and fractions. Plain text needs signs in place of the position. */
const FORMULAS: Record<string, (...parts: string[]) => string> = {
  sup: (...parts) => raised(parts.join('')),
  sub: (...parts) => lowered(parts.join('')),
  msup: (base, power) => base + raised(power),
  msub: (base, index) => base + lowered(index),
  msubsup: (base, index, power) => base + lowered(index) + raised(power),
  mfrac: (over, under) => `${asTerm(over)}/${asTerm(under)}`,
  msqrt: (...parts) => `√${asTerm(parts.join(''))}`,
}

function textOf(nodes: Iterable<Node>): string {
  const lines = ['']
  const add = (text: string) => {
    if (text !== ' ' || lines.at(-1)) lines[lines.length - 1] += text
  }
  const beginLine = () => lines.at(-1) && lines.push('')

  function read(node: Node) {
    if (!(node instanceof Element)) return add((node.nodeValue ?? '').replace(/[ \t\r\n]+/g, ' '))

    const name = node.localName
    if (node.getAttribute('style')?.includes('display: none')) return
    if (name === 'br') return lines.push('')
    if (Object.hasOwn(FORMULAS, name)) return add(FORMULAS[name](...[...node.childNodes].map(part => textOf([part])).filter(Boolean)))

    if (BLOCKS.test(name)) beginLine()
    node.childNodes.forEach(read)
    if (BLOCKS.test(name)) beginLine()
    if (/^t[dh]$/.test(name)) add('\t')
  }

  for (const node of nodes) read(node)
  return lines.map(line => line.replace(/ +/g, ' ').replaceAll('\u00A0', ' ').trim()).join('\n').trim()
}

/** Turns a text from outside into plain text, for example for the clipboard. Lines, blanks and small digits are kept. */
export const htmlToText = (html: string | null | undefined) => textOf(cleanHtml(html ?? '', '').childNodes)
