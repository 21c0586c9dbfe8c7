import { existsSync, readFileSync, statSync } from 'node:fs'
import { join } from 'node:path'
import { promisify } from 'node:util'
import { brotliCompress, constants, gzip } from 'node:zlib'
import type { Context } from 'hono'
import { CONTENT_POLICY } from './contentPolicy'
import { sendFile, typeOf } from './sendFile'

const compressors = {
  // quality 9 takes seconds and saves 1.4 %
  br: (file: Buffer) => promisify(brotliCompress)(file, { params: { [constants.BROTLI_PARAM_QUALITY]: 5 } }),
  gzip: promisify(gzip),
}

const PACKED_ALREADY = /\.(png|jpe?g|gif|webp|avif|woff2|mp3|mp4|zip|pdf)$/

/** Compressed files, shared by all services in this process, since browser tests start many services for the same files. */
const packed = new Map<string, { version: string, file: Promise<Buffer> }>()

function pack(path: string, version: string, encoding: keyof typeof compressors) {
  const key = `${encoding} ${path}`
  const kept = packed.get(key)
  if (kept?.version === version) return kept.file

  const file = compressors[encoding](readFileSync(path))
  packed.set(key, { version, file })
  return file
}

/** Serves the files of a folder. Each is compressed once and then kept in memory. */
export function builtApp(folder: string) {
  if (!existsSync(join(folder, 'index.html'))) throw new Error(`No app is built in "${folder}". Build it first: npx vite build`)

  return async (c: Context, address: string) => {
    // the inner `join` keeps the path inside the folder, also on Windows
    const path = join(folder, join('/', address.endsWith('/') ? `${address}index.html` : address))
    const file = existsSync(path) ? statSync(path) : undefined
    if (!file?.isFile()) return c.notFound()

    const version = `W/"${file.size.toString(36)}-${file.mtimeMs.toString(36)}"`
    // the names of these files contain a hash of their content, so the files never change
    const lasts = address.startsWith('/assets/')
    c.header('cache-control', lasts ? 'public, max-age=31536000, immutable' : 'no-cache')
    c.header('content-security-policy', CONTENT_POLICY)
    c.header('etag', version)
    c.header('vary', 'accept-encoding')
    if (c.req.header('if-none-match') === version) return c.body(null, 304)

    const accepted = c.req.header('accept-encoding') ?? ''
    const encoding = (['br', 'gzip'] as const).find(name => accepted.includes(name))
    if (!encoding || PACKED_ALREADY.test(path) || c.req.header('range')) return sendFile(c, path)

    const body = new Uint8Array(await pack(path, version, encoding))
    return c.body(body, 200, { 'content-type': typeOf(path), 'content-encoding': encoding })
  }
}
