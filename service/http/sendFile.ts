import { createReadStream, statSync } from 'node:fs'
import { Readable } from 'node:stream'
import type { Context } from 'hono'
import { getMimeType } from 'hono/utils/mime'

export const typeOf = (path: string) => getMimeType(path) ?? 'application/octet-stream'

/** The first and the last byte of the requested range. Undefined means the whole file, also for headers with several ranges. */
function rangeIn(header: string, size: number) {
  const [, from, to] = /^bytes=(\d*)-(\d*)$/.exec(header) ?? []
  if (from) return { start: Number(from), end: Math.min(to ? Number(to) : Infinity, size - 1) }
  return to ? { start: Math.max(0, size - Number(to)), end: size - 1 } : undefined
}

/** Sends a file, or the requested range of it. Video players and interrupted downloads ask for ranges. */
export function sendFile(c: Context, path: string) {
  const file = statSync(path, { throwIfNoEntry: false })
  if (!file?.isFile()) return c.notFound()

  const range = rangeIn(c.req.header('range') ?? '', file.size)
  if (range && range.start > range.end) return c.body(null, 416, { 'content-range': `bytes */${file.size}` })

  c.header('accept-ranges', 'bytes')
  c.header('content-type', typeOf(path))
  c.header('content-length', String(range ? range.end - range.start + 1 : file.size))
  if (range) c.header('content-range', `bytes ${range.start}-${range.end}/${file.size}`)
  if (c.req.method === 'HEAD') return c.body(null, range ? 206 : 200)

  return c.body(Readable.toWeb(createReadStream(path, range)) as ReadableStream, range ? 206 : 200)
}
