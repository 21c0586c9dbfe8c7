/** A process that reads one file of Word or Excel from its input, and writes what it says as JSON. It fails on any other. */
import { buffer } from 'node:stream/consumers'
import { zipSync } from 'fflate'
import { unpack } from './archive'
import type { DocumentContent } from './readDocument'

const MOST_COLUMNS = 64

async function readWorkbook(bytes: Uint8Array): Promise<DocumentContent> {
  const { read } = await import('@e965/xlsx')
  const sheets = Object.values(read(bytes, { dense: true }).Sheets).map(sheet => (sheet['!data'] ?? [])
    .filter(Boolean)
    .map(row => Array.from(row.slice(0, MOST_COLUMNS), cell => cell?.w?.trim() ?? '')))
  return { sheets, text: sheets.flat().map(cells => cells.filter(Boolean).join(' ')).join('\n') }
}

async function readArchive(bytes: Buffer): Promise<DocumentContent> {
  const files = unpack(bytes)
  if (!files['word/document.xml']) return readWorkbook(zipSync(files, { level: 0 })) // nothing but what has been measured

  const { wordText } = await import('./wordText')
  return { text: wordText(files) }
}

async function readOldOffice(bytes: Buffer): Promise<DocumentContent> {
  if (!bytes.includes('WordDocument', 0, 'utf16le')) return readWorkbook(bytes)

  const { default: WordExtractor } = await import('word-extractor')
  return { text: (await new WordExtractor().extract(bytes)).getBody() }
}

const bytes = await buffer(process.stdin)
const read = bytes.toString('latin1', 0, 2) === 'PK' ? readArchive : readOldOffice
process.stdout.write(JSON.stringify(await read(bytes)))
