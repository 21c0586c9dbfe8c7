/** Reads the content of an uploaded file. A forged file can make a parser run for ever: see `readApart`. */
import { zipSync } from 'fflate'
import { unpack } from './archive'
import type { Look } from './wordLooks'

export interface DocumentContent {
  /** One line for each paragraph, or for each row of a workbook. */
  text: string
  /** The rows of each sheet of a workbook, with the texts that the cells show. */
  sheets?: string[][][]
  /** The tables in the text of a Word document. */
  tables?: TextTable[]
}

export interface TextTable {
  rows: string[][]
  /** The table as it stands in the text of the document. */
  written: string
}

/** Adds marks to a text of a Word document that tell how it looks. */
export type Mark = (text: string, looks: Look[]) => string

const MARKED_ENCODINGS: Record<string, string> = { fffe: 'utf-16le', feff: 'utf-16be' }
const MOST_COLUMNS = 64

async function readWorkbook(bytes: Uint8Array): Promise<DocumentContent> {
  const { read } = await import('@e965/xlsx')
  const sheets = Object.entries(read(bytes, { dense: true, dateNF: 'yyyy/m/d' }).Sheets).map(([name, sheet]) => [
    .../^判断[^选]*$/.test(name) ? [[name]] : [], // "判断题" tells the type of all questions
    ...(sheet['!data'] ?? []).filter(Boolean).map(row => Array.from(row.slice(0, MOST_COLUMNS), cell => cell?.w?.trim() ?? '')),
  ])
  return { sheets, text: sheets.flat().map(cells => cells.filter(Boolean).join(' ')).join('\n') }
}

/** The date formats of Excel in China. It saves only their ids, and the library would show "6月5日" as "6/5/24". */
const DATES = Object.entries({ 14: 'yyyy/m/d', 22: 'yyyy/m/d h:mm', 31: 'yyyy\\年m\\月d\\日', 57: 'yyyy\\年m\\月', 58: 'm\\月d\\日' })
  .map(([id, format]) => `<numFmt numFmtId="${id}" formatCode="${format}"/>`).join('')

const withDates = (xml: string) => xml.replace(/<numFmts[^>]*(?<!\/)>|(?=<fonts)/, found => found ? found + DATES : `<numFmts>${DATES}</numFmts>`)

/** A raised or lowered text in a cell, with the rest of its look in front of it. */
const SHIFTED = /(<vertAlign val="(superscript|subscript)"\/>(?:<(?!t\b|vertAlign)[^>]*>)*<t\b[^>]*>)([^<]*)/g

async function readArchive(bytes: Buffer, mark?: Mark): Promise<DocumentContent> {
  const files = unpack(bytes)
  if (!files['word/document.xml']) {
    const { shifted } = await import('./wordFormulas')
    const asShown = (xml: Buffer) => Buffer.from(withDates(xml.toString()).replace(SHIFTED, (_, look, place, text) => look + shifted(text, place)))
    const shown = Object.entries(files).map(([name, xml]) => [name, asShown(xml)])
    return readWorkbook(zipSync(Object.fromEntries(shown), { level: 0 })) // only the files whose size was checked
  }

  const { wordText } = await import('./wordText')
  return wordText(files, mark)
}

async function readOldOffice(bytes: Buffer): Promise<DocumentContent> {
  if (!bytes.includes('WordDocument', 0, 'utf16le')) return readWorkbook(bytes)

  const { default: WordExtractor } = await import('word-extractor')
  return { text: (await new WordExtractor().extract(bytes)).getBody() }
}

function decode(bytes: Buffer): string {
  try {
    return new TextDecoder(MARKED_ENCODINGS[bytes.toString('hex', 0, 2)] ?? 'utf-8', { fatal: true }).decode(bytes)
  } catch { // Windows in China saves texts in this encoding
    return new TextDecoder('gb18030', { fatal: true }).decode(bytes)
  }
}

function readText(bytes: Buffer): DocumentContent {
  const text = decode(bytes).replace(/\r\n?/g, '\n')
  if (text.includes('\0')) throw new TypeError('This is no text')
  return { text }
}

/** Readers by the first bytes of a file: docx and xlsx begin with the first ones, doc and xls with the second ones. */
const READERS: Record<string, (bytes: Buffer, mark?: Mark) => Promise<DocumentContent>> = { '504b0304': readArchive, 'd0cf11e0': readOldOffice }

/** Reads docx, doc, xlsx, xls and txt, and throws for all other files. The first bytes decide how a file is read, since its name can be wrong. */
export const contentOf = async (bytes: Buffer, mark?: Mark) => (READERS[bytes.toString('hex', 0, 4)] ?? readText)(bytes, mark)
