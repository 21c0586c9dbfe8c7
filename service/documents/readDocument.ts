import type { DocumentContent } from './contentOf'
import { readApart } from './readApart'

const READER = new URL('documentReader.ts', import.meta.url)

/** Reads a document. Returns null if the file is not a document, is damaged, unpacks to a huge size or takes too much work. */
export const readDocument = (bytes: Buffer, place?: string, limit?: number) =>
  readApart<DocumentContent>(READER, bytes, place, limit)
