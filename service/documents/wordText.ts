/** The text of a Word document as Word shows it, with the numbers and letters that Word adds to lists. */
import type { AnyNode, Element, ParentNode } from 'domhandler'
import { isTag } from 'domhandler'
import { DomUtils } from 'htmlparser2'
import type { DocumentContent, Mark, TextTable } from './contentOf'
import { formulaText, shifted } from './wordFormulas'
import { lookFinder } from './wordLooks'
import { signOf, withSigns } from './wordSymbols'
import { all, byAttribute, child, parse, propertiesOf, valueOf } from './wordXml'

const letter = (count: number) => String.fromCharCode(65 + (count - 1) % 26)

const CHINESE_DIGITS = ' 一二三四五六七八九'

/** "二十一" for 21. */
export function chinese(count: number) {
  const [tens, ones] = [Math.floor(count / 10), count % 10]
  return `${CHINESE_DIGITS.slice(2)[tens - 2] ?? ''}${tens ? '十' : ''}${CHINESE_DIGITS[ones].trim()}`
}

const CHINESE_FORMATS = ['chineseCounting', 'chineseCountingThousand', 'japaneseCounting', 'taiwaneseCounting', 'taiwaneseCountingThousand', 'ideographDigital']

const oneOf = (signs: string) => (count: number) => signs[count - 1] ?? `${count}`
const circled = oneOf('①②③④⑤⑥⑦⑧⑨⑩⑪⑫⑬⑭⑮⑯⑰⑱⑲⑳')

/** How lists count, by the name of the format. All other formats use digits. */
const FORMATS: Record<string, (count: number) => string> = {
  upperLetter: letter,
  lowerLetter: count => letter(count).toLowerCase(),
  upperRoman: oneOf('ⅠⅡⅢⅣⅤⅥⅦⅧⅨⅩⅪⅫ'),
  lowerRoman: oneOf('ⅰⅱⅲⅳⅴⅵⅶⅷⅸⅹⅺⅻ'),
  decimalEnclosedCircle: circled,
  decimalEnclosedCircleChinese: circled,
  ...Object.fromEntries(CHINESE_FORMATS.map(format => [format, chinese])),
  none: () => '',
}

/** Returns a function that gives the label of a paragraph, such as "1.". It has to be called for all paragraphs in their order. */
function counter(numbering: ParentNode, styles: ParentNode) {
  const lists = byAttribute('w:numId', all('w:num', numbering))
  const patterns = byAttribute('w:abstractNumId', all('w:abstractNum', numbering))
  const patternsOfStyles = new Map(all('w:styleLink', numbering).map(link => [link.attribs['w:val'], link.parent as Element]))
  const stylesById = byAttribute('w:styleId', all('w:style', styles))
  /** Lists with the same pattern continue each other's numbers, unless a list sets its own start. */
  const counts = new Map<Element, number[]>()
  const restarted = new Set<Element>()

  return (paragraph: Element): string => {
    const look = child('w:pPr', paragraph)
    const places = [look, ...propertiesOf(valueOf('w:pStyle', look), stylesById)].map(properties => child('w:numPr', properties))
    const find = (name: string) => places.map(place => valueOf(name, place)).find(Boolean)
    const list = lists.get(find('w:numId') ?? '')
    const own = patterns.get(valueOf('w:abstractNumId', list) ?? '')
    const pattern = patternsOfStyles.get(valueOf('w:numStyleLink', own) ?? '') ?? own
    if (!pattern) return ''

    const depth = Number(find('w:ilvl') ?? 0)
    const changes = byAttribute('w:ilvl', all('w:lvlOverride', list))
    const levels = pattern.children.filter(isTag).filter(({ name }) => name === 'w:lvl').map((level, at) => child('w:lvl', changes.get(`${at}`)) ?? level)
    if (!levels[depth] || valueOf('w:numFmt', levels[depth]) === 'bullet') return ''

    const count = (counts.get(pattern) ?? []).slice(0, depth + 1)
    count[depth] = count[depth] === undefined ? Number(valueOf('w:start', levels[depth]) ?? 1) : count[depth] + 1
    const restart = child('w:startOverride', changes.get(`${depth}`))
    if (restart && !restarted.has(restart)) {
      restarted.add(restart)
      count[depth] = Number(restart.attribs['w:val'])
    }
    counts.set(pattern, count)

    const label = (valueOf('w:lvlText', levels[depth]) ?? '').replace(/%0%?[.．]?/g, '') // some programs write "%0%.%1." for "%1."
    return label.replace(/%(\d)/g, (_, level) =>
      (FORMATS[valueOf('w:numFmt', levels[level - 1]) ?? ''] ?? String)(count[level - 1] ?? 1)).replace(/\d$/, '$& ') // "1.1 甲"
  }
}

/** Whether a run of text is raised or lowered. Some programs do not set `w:vertAlign`, but move the run up or down by `w:position`. */
function placeOf(look?: Element) {
  const lift = Number(valueOf('w:position', look))
  return valueOf('w:vertAlign', look) ?? { 1: 'superscript', [-1]: 'subscript' }[Math.sign(lift)] ?? ''
}

/** Moved words are only aligned with a picture, so they stay. */
const isShifted = (text: string, look?: Element) => !!child('w:vertAlign', look) || /^[\d+-]{1,2}$/.test(text)

/** Whether the end of the paragraph was deleted, or moved elsewhere, while Word recorded the changes. */
function isDeleted(paragraph: Element) {
  const end = child('w:rPr', child('w:pPr', paragraph))
  return !!(child('w:del', end) ?? child('w:moveFrom', end))
}

/** `mc:Fallback` repeats the text of a text box. */
const LEFT_OUT = new Set(['w:pPr', 'w:del', 'w:moveFrom', 'mc:Fallback'])
const FLOATING = new Set(['wp:anchor', 'w:pict'])

/** The drawings beside the text. They can contain text boxes. */
function boxesIn(node: AnyNode): Element[] {
  if (!isTag(node) || LEFT_OUT.has(node.name)) return []
  return FLOATING.has(node.name) ? [node] : node.children.flatMap(boxesIn)
}

/** Whether a text box only names parts of a drawing: "A", "图1", but not "A.1". `mark` can have added private characters (\p{Co}). */
const isLabel = (text: string) => text.replace(/\p{Co}/gu, '').split('\n').map(line => line.trim())
  .every(line => line.length <= 3 && !/[\u4E00-\u9FFF]{2}|[√✓✔×✗✘对错]|^[A-I][.．、]./.test(line))

/** `mark` gets each text with its looks, and can add marks to it. */
export function wordText(files: Record<string, Buffer>, mark: Mark = text => text): DocumentContent {
  const styles = parse(files['word/styles.xml'])
  const labelOf = counter(parse(files['word/numbering.xml']), styles)
  const looksOf = lookFinder(styles)
  const tables: TextTable[] = []
  let rows: string[][] = []
  const textIn = ({ children }: ParentNode): string => children.map(textOf).join('')

  function textOfTable(table: Element): string {
    const outer = rows
    rows = []
    const written = textIn(table)
    tables.push({ rows, written })
    rows = outer
    return written
  }

  /** One line if each cell has one, so that a table of answers keeps its columns. */
  function textOfRow(row: Element): string {
    const cells: string[] = []
    rows.push(cells)
    const text = textIn(row)
    return cells.some(cell => cell.includes('\n')) ? text : `${cells.join('\t')}\n`
  }

  function textOfCell(cell: Element): string {
    const text = textIn(cell)
    rows.at(-1)?.push(text.trim())
    return text
  }

  /** Text boxes with more than labels stand above the paragraph, or below it if its text has begun. */
  function textOfParagraph(paragraph: Element): string {
    const texts = paragraph.children.map(textOf)
    const boxes = paragraph.children.map(node => boxesIn(node).map(textIn).filter(text => !isLabel(text)).join(''))
    const text = texts.join('')
    const line = text || !isDeleted(paragraph) ? `${labelOf(paragraph)}${text}\n` : ''
    return boxes.toSpliced(text ? texts.findIndex(Boolean) : boxes.length, 0, line).join('')
  }

  function textOfRun(run: Element): string {
    const look = child('w:rPr', run)
    const written = withSigns(textIn(run), child('w:rFonts', look)?.attribs['w:hAnsi'])
    const text = isShifted(written, look) ? shifted(written, placeOf(look)) : written
    return text && mark(text, looksOf(run))
  }

  function textOf(node: AnyNode): string {
    if (!isTag(node)) return ''

    switch (node.name) {
      case 'w:t': return DomUtils.textContent(node)
      case 'm:oMath': return mark(formulaText(node), looksOf(all('m:r', node)[0] ?? node))
      case 'w:p': return textOfParagraph(node)
      case 'w:tbl': return textOfTable(node)
      case 'w:tr': return textOfRow(node)
      case 'w:tc': return textOfCell(node)
      case 'w:r': return textOfRun(node)
      case 'w:sym': return signOf(node.attribs['w:font'], parseInt(node.attribs['w:char'], 16)) ?? ''
      case 'w:br': return '\n'
      case 'w:noBreakHyphen': return '-'
      case 'w:tab': return '\t'
      default: return LEFT_OUT.has(node.name) || FLOATING.has(node.name) ? '' : textIn(node)
    }
  }

  const text = textIn(parse(files['word/document.xml']))
  return { text, tables }
}
