import type { DocumentContent } from './contentOf'
import { readApart } from './readApart'

const READER = new URL('documentReader.ts', import.meta.url)

/** Null for what is no document, for a damaged file, and for one that unpacks to a huge size or takes too much work. */
export const readDocument = (bytes: Buffer, place?: string, limit?: number) =>
  readApart<DocumentContent>(READER, bytes, place, limit)
