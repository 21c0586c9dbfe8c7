import DOMPurify from 'dompurify'

/** Tags for texts and formulas. All other tags are removed, but readable text inside them stays. */
const TAGS = [
  'a', 'b', 'big', 'blockquote', 'br', 'caption', 'center', 'code', 'col', 'colgroup', 'dd', 'del', 'div', 'dl', 'dt', 'em',
  'font', 'h1', 'h2', 'h3', 'h4', 'h5', 'h6', 'hr', 'i', 'img', 'ins', 'li', 'mark', 'ol', 'p', 'pre', 'q', 'rp', 'rt', 'ruby',
  's', 'small', 'span', 'strike', 'strong', 'sub', 'sup', 'table', 'tbody', 'td', 'tfoot', 'th', 'thead', 'tr', 'u', 'ul',
  'math', 'menclose', 'mfenced', 'mfrac', 'mi', 'mmultiscripts', 'mn', 'mo', 'mover', 'mprescripts', 'mroot', 'mrow', 'ms',
  'mspace', 'msqrt', 'mstyle', 'msub', 'msubsup', 'msup', 'mtable', 'mtd', 'mtext', 'mtr', 'munder', 'munderover',
]

const ATTRIBUTES = [
  'align', 'alt', 'color', 'colspan', 'height', 'href', 'rowspan', 'src', 'start', 'style', 'valign', 'width',
  'display', 'displaystyle', 'linethickness', 'mathvariant', 'notation', 'open', 'close', 'separators',
]

const WORDS = /^[a-z -]+$/
const LENGTH = /^\d{1,2}(\.\d+)?(px|pt|em)$/
const COLOUR = String.raw`(#[\da-f]{3,8}|[a-z]+|(rgb|hsl)a?\([\d ,.%/]+\))$`
// black on white is the look of the page by day; at night, such a text could not be read
const INK = new RegExp(String.raw`^(?!(#0+|#3+|black|windowtext|rgb\(0, ?0, ?0\))$)${COLOUR}`)
const MARKER = new RegExp(String.raw`^(?!(#f+|white|window|rgb\(255, ?255, ?255\))$)${COLOUR}`)

/** Styles that have a meaning, with their allowed values. None of them can move text out of its box. */
const STYLES: Record<string, RegExp> = {
  'color': INK,
  'background': MARKER,
  'background-color': MARKER,
  'display': /^none$/,
  'font-size': LENGTH,
  'font-style': WORDS,
  'font-weight': /^([a-z]+|\d00)$/,
  'list-style-type': WORDS,
  'text-align': WORDS,
  'text-decoration': WORDS,
  'text-decoration-line': WORDS,
  'text-emphasis': WORDS,
  'text-emphasis-position': WORDS,
  'text-emphasis-style': WORDS,
  'text-indent': LENGTH,
  'vertical-align': /^([a-z-]+|-?\d{1,2}(\.\d+)?(px|pt|em|ex))$/,
}

/** Only pictures may have a width, because a table with a fixed width would not fit on the phone. */
const PICTURE_WIDTH = /^\d{1,4}(\.\d+)?(px|pt|em|ex|%)$/

const PX_PER = { px: 1, pt: 4 / 3, em: 16, ex: 8 }
/** Largest size of letters, indents and shifts, in pixels. */
const LARGEST = 32

/**
 * The lengths are meant for a text of 16 pixels. `--text-px` adapts them to the real size of the text.
 * Lengths above 1em are adapted too, because sizes inside other sizes would otherwise grow without end.
 */
const followText = (value: string, largest: number) => value.replace(/(-?[\d.]+)(px|pt|em|ex)$/, (length, size, unit) => {
  const pixels = Number(size) * PX_PER[unit as keyof typeof PX_PER]
  if (unit.startsWith('e') && Math.abs(pixels) <= PX_PER.em) return length
  return `calc(var(--text-px) * ${Math.max(-largest, Math.min(pixels, largest))})`
})

function cleanStyle(style: string, isPicture: boolean) {
  return style.toLowerCase().split(';').flatMap((declaration) => {
    const [name, value = ''] = declaration.split(/[:!]/).map(part => part.trim())
    const allowed = name === 'width' && isPicture ? PICTURE_WIDTH : Object.hasOwn(STYLES, name) && STYLES[name]
    return allowed && allowed.test(value) ? `${name}: ${followText(value, name === 'width' ? Infinity : LARGEST)}` : []
  }).join('; ')
}

const RASTER_PICTURE = /^data:image\/(png|jpe?g|gif|webp|bmp);base64,/i
const WEB_ADDRESS = /^(https?:)?\/\//i

function webAddress(address: string, base: string) {
  try {
    const { protocol, href } = new URL(address, base)
    return /^https?:$/.test(protocol) ? href : ''
  } catch { // not an address
    return ''
  }
}

function cleanAddress(name: string, address: string, base: string) {
  if (name === 'src' && RASTER_PICTURE.test(address)) return address
  // pictures may have an address on the text's own server, but links to pages of that server do not work in the app
  return name === 'src' || WEB_ADDRESS.test(address) ? webAddress(address, base) : ''
}

const purifier = DOMPurify(window)
let textBase = ''

purifier.addHook('uponSanitizeAttribute', (element, attribute) => {
  const { attrName: name, attrValue: value } = attribute
  if (name === 'style') attribute.attrValue = cleanStyle(value, element.localName === 'img')
  else if (name === 'color') attribute.attrValue = INK.test(value.toLowerCase()) ? value : ''
  else if (name === 'src' || name === 'href') attribute.attrValue = cleanAddress(name, value, textBase)
  else if (name === 'height' && element.localName !== 'img') attribute.attrValue = ''
  else if (name === 'linethickness') attribute.attrValue = /^0[a-z]*$/.test(value) ? value : ''
  else return

  attribute.keepAttr = attribute.attrValue !== ''
})

const sign = (text: string) => {
  const element = document.createElementNS('http://www.w3.org/1998/Math/MathML', 'mo')
  element.textContent = text
  return element
}

/** Draws the brackets of older formulas, because browsers no longer do this. */
function drawBrackets(content: DocumentFragment) {
  for (const part of content.querySelectorAll('mfenced')) {
    const separator = part.getAttribute('separators') ?? ','
    const parts = [...part.children].flatMap((child, at) => at && separator ? [sign(separator[0]), child] : [child])
    const row = document.createElementNS(part.namespaceURI, 'mrow')
    row.append(sign(part.getAttribute('open') ?? '('), ...parts, sign(part.getAttribute('close') ?? ')'))
    part.replaceWith(row)
  }
}

/** Puts each table into a box of its own that can scroll, because a table may be wider than the phone. */
function boxTables(content: DocumentFragment) {
  for (const table of content.querySelectorAll('table')) {
    if (table.parentElement?.closest('table')) continue

    const box = Object.assign(document.createElement('div'), { className: 'table' })
    table.replaceWith(box)
    box.append(table)
  }
}

/** Finds each "<" that does not begin a comment or an end tag. If a ">" follows, also finds the name and the rest of the tag. */
const LESS_THAN = /<(?![!?]|\/[a-z])(?=([a-z][\w:-]*)((?:[\s/](?:"[^"]*"|'[^']*'|[^<>"'])*)?)>|)/gi

/** Whether a "<" begins a tag. If it belongs to mathematics or program code, a parser would drop all text up to the next ">". */
function isTag(endTags: Set<string>, name = '', rest = '') {
  if (!name) return false
  if (/^[\s/]+[a-z][\w:-]*\s*=|^\s*\/$/i.test(rest)) return true // the tag has attributes, or ends with "/"
  if (rest.trim() && (name.length === 1 || !/^[\s/]+[a-z]/i.test(rest))) return false // "a<b 且 c>d"

  return TAGS.includes(name.toLowerCase()) || /^(html|head|body|wbr)$/i.test(name) || endTags.has(`</${name}>`)
}

const HAS_LINES = /<(br|p|div|table|[ou]l|h\d)\b/i

/** Marks each "<" that does not begin a tag. If the text has no tags for lines, its line ends become `<br>`. */
function markUp(text: string) {
  const endTags = new Set(text.match(/<\/[a-z][\w:-]*>/gi))
  const html = text.trim().replace(LESS_THAN, (sign, name?: string, rest?: string) => isTag(endTags, name, rest) ? sign : '&lt;')
  return HAS_LINES.test(html) ? html : html.replace(/\r?\n/g, '<br>')
}

/** The gap for the answer, "（ ）". No line may end inside it. */
const GAP = /([（(]) ([）)])/g

/** A text without anything to clean, like most options of a question. A list of found questions has dozens of them. */
const PLAIN = /^[^<&\r\n]*$/

const RULES = {
  ALLOWED_TAGS: TAGS,
  ALLOWED_ATTR: ATTRIBUTES,
  ALLOW_DATA_ATTR: false,
  ALLOW_ARIA_ATTR: false,
  ADD_FORBID_CONTENTS: ['annotation', 'object', 'select', 'textarea'],
  RETURN_DOM_FRAGMENT: true as const,
}
purifier.setConfig(RULES) // set only once, because reading the rules takes longer than cleaning a text

/**
 * Makes a text from outside safe: nothing in it runs, opens another page by itself or covers the app's page.
 * `base` is the server that has sent the text. Short addresses of pictures are completed with it.
 */
export function cleanHtml(text: string, base: string): DocumentFragment {
  const html = text.replace(GAP, '$1\u00A0$2')
  if (PLAIN.test(html)) {
    const words = new DocumentFragment()
    words.append(html)
    return words
  }

  textBase = base
  const content = purifier.sanitize(markUp(html), RULES) ?? new DocumentFragment()
  drawBrackets(content)
  boxTables(content)
  return content
}
