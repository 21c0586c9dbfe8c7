/** What an uploaded document says. Its first bytes tell its kind, since its name may lie. */
import { execFile } from 'node:child_process'
import { fileURLToPath } from 'node:url'
import { promisify } from 'node:util'
import { openQueue } from '../queue'

export interface DocumentContent {
  /** A line for each paragraph, or for each row of a workbook. */
  text: string
  /** Of a workbook: the rows of each sheet, with the cells as they show. */
  sheets?: string[][][]
}

/** How docx and xlsx begin, and how doc and xls do. */
const OFFICE = ['504b0304', 'd0cf11e0']
const MARKED_ENCODINGS: Record<string, string> = { fffe: 'utf-16le', feff: 'utf-16be' }

const READER = ['--max-old-space-size=512', '--import', 'tsx', 'officeReader.ts']
const READER_FOLDER = fileURLToPath(new URL('.', import.meta.url))
const LONGEST_OUTPUT = 32 * 1024 * 1024
const TIME_LIMIT = 15_000

function decode(bytes: Buffer): string {
  try {
    return new TextDecoder(MARKED_ENCODINGS[bytes.toString('hex', 0, 2)] ?? 'utf-8', { fatal: true }).decode(bytes)
  } catch { // what Windows saves in China
    return new TextDecoder('gb18030', { fatal: true }).decode(bytes)
  }
}

function readText(bytes: Buffer): DocumentContent | null {
  try {
    const text = decode(bytes)
    return text.includes('\0') ? null : { text }
  } catch {
    return null
  }
}

/** A few forged bytes can make a parser run for ever or fill the memory, so it has a process of its own. */
async function readOffice(bytes: Buffer, timeout: number): Promise<DocumentContent> {
  const reading = promisify(execFile)(process.execPath, READER, { cwd: READER_FOLDER, maxBuffer: LONGEST_OUTPUT, timeout, killSignal: 'SIGKILL' })
  reading.child.stdin!.on('error', () => {}).end(bytes) // a reader that has ended early fails below
  return JSON.parse((await reading).stdout)
}

const inTurn = openQueue(2, 10)

/** Reads docx, doc, xlsx, xls and txt. Null for anything else, for a damaged file, and for one that unpacks to a huge size or takes too long. */
export async function readDocument(bytes: Buffer, place = '', timeLimit = TIME_LIMIT): Promise<DocumentContent | null> {
  if (!OFFICE.includes(bytes.toString('hex', 0, 4))) return readText(bytes)
  return inTurn(place, () => readOffice(bytes, timeLimit).catch(() => null))
}
