/** The signs that authors write in several ways, with all of their forms. */
const FORMS: Record<string, string> = {
  '（': '(（', '）': ')）', '【': '[【', '】': '\\]】', '：': ':：', '，': ',，', '；': ';；', '？': '?？', '！': '!！', '．': '.．',
  '√': '√✓✔', '×': '×✗✘', '□': '□☐○◯', '～': '～~\\-—–－至',
}

/** A part of a pattern: "\（", a set such as "[：，]", "(?", " *", a new line with the spaces behind it, or any single sign. */
const PIECE = /\\[^]|\[(?:\\[^]|[^\]\\])*\]|\(\?| [*+{]|\n\s*|[^]/g
const SPACE = '[^\\S\\n]'

/** A sign inside a set: "：" or "\：". */
const SIGN = /\\?[^]/g
const plainSign = (sign: string) => FORMS[sign] ?? sign

function plainPiece(piece: string): string {
  if (piece in FORMS) return `[${FORMS[piece]}]`
  if (piece === '(') return '(?:'
  if (piece === '\\ ') return SPACE
  if (piece[0] === ' ') return SPACE + (piece[1] ?? '?')
  if (piece[0] === '\n') return ''
  return piece.replace(SIGN, plainSign)
}

/**
 * Makes a regular expression that looks like the text it finds:
 * - "（" also finds "(", and "：" also finds ":". All such signs are in `FORMS`: "√" finds every tick, and "～" the sign in "3-5".
 *   "\（" finds only "（".
 * - A space means that there may be one. " *" finds any number of spaces, and "\ " exactly one. None of them finds a new line.
 * - "(甲|乙)" only groups. "(?<name>甲|乙)" keeps the text under this name.
 * - "[一-龥]" finds any Chinese character.
 * - A long pattern can stand on several lines.
 * - `${PATTERN}` puts in another pattern.
 *
 * Put each pattern into a constant, because each call builds it again.
 */
export function pattern({ raw }: TemplateStringsArray, ...inner: RegExp[]): RegExp {
  const source = raw.map((text, at) => text.replace(PIECE, plainPiece) + (inner[at] ? `(?:${inner[at].source})` : '')).join('')
  return new RegExp(source, source.includes('\\p{') ? 'u' : '')
}

/** The same pattern, which also finds small letters for capital letters, and the other way round. */
export const inAnyCase = (found: RegExp) => new RegExp(found, `${found.flags}i`)
