import { log } from './log'

/** Time in ms that the phone waits for a reply. */
const REQUEST_TIMEOUT = 30_000
const TRANSFER_TIMEOUT = 60_000

type Headers = Record<string, string>

export interface HttpRequest {
  url: string
  method: 'GET' | 'POST'
  header?: Headers
  /** A text is sent as it is, and a record as form fields. A GET request has either of them in its address, encoded. */
  data?: string | Record<string, unknown>
}

export interface HttpReply {
  /** 0: no reply has arrived, and `errMsg` says why. */
  statusCode: number
  data: unknown
  /** Contains "-1" when there is no connection. */
  errMsg: string
}

const failure = (error: unknown): HttpReply => ({
  statusCode: 0,
  data: undefined,
  // browsers report a "TypeError" for every connection that fails
  errMsg: error instanceof TypeError ? 'request:fail -1' : `request:fail ${error instanceof Error ? error.name : error}`,
})

const formOf = (fields: Record<string, unknown>) => new URLSearchParams(
  Object.entries(fields).filter(([, value]) => value !== undefined).map(([name, value]) => [name, String(value)]),
).toString()

function readBody(text: string) {
  try {
    return JSON.parse(text) as unknown
  } catch {
    return text
  }
}

async function send(url: string, init: RequestInit, timeout: number): Promise<HttpReply> {
  try {
    const reply = await fetch(url, { ...init, signal: AbortSignal.timeout(timeout) })
    return { statusCode: reply.status, data: readBody(await reply.text()), errMsg: 'request:ok' }
  } catch (error) {
    return failure(error)
  }
}

/** The address and the options for `fetch`. */
function prepare({ url, method, header: headers, data }: HttpRequest): [string, RequestInit] {
  if (method === 'POST') return [url, { method, headers, body: typeof data === 'object' ? formOf(data) : data }]

  const query = typeof data === 'object' ? formOf(data) : encodeURIComponent(data ?? '')
  return [query ? `${url}${url.includes('?') ? '&' : '?'}${query}` : url, { method, headers }]
}

/** Always returns a reply, also when the request has failed. */
export const httpRequest = (request: HttpRequest) => send(...prepare(request), REQUEST_TIMEOUT)

/** Uploads a form. The browser itself sets the content type, because the type contains the boundary between the fields. */
export function httpUpload(url: string, fields: Record<string, string | Blob>, header: Headers = {}) {
  const form = new FormData()
  for (const [name, value] of Object.entries(fields)) form.append(name, value)
  const headers = Object.fromEntries(Object.entries(header).filter(([name]) => name.toLowerCase() !== 'content-type'))
  return send(url, { method: 'POST', headers, body: form }, TRANSFER_TIMEOUT)
}

export interface Download {
  /** 0: no reply has arrived. */
  statusCode: number
  file?: Blob
  errMsg: string
}

interface DownloadEvents {
  onConnected?: () => void
  onProgress?: (received: number, total: number) => void
}

/** The time-out begins again with each piece, so that a large file can arrive over a slow connection. */
export async function httpDownload(url: string, { onConnected, onProgress }: DownloadEvents = {}): Promise<Download> {
  const abort = new AbortController()
  let timer = 0
  const wait = () => {
    clearTimeout(timer)
    timer = window.setTimeout(() => abort.abort(new DOMException('', 'TimeoutError')), TRANSFER_TIMEOUT)
  }

  try {
    wait()
    const reply = await fetch(url, { signal: abort.signal })
    onConnected?.()
    const total = Number(reply.headers.get('content-length')) || 0
    const pieces: Uint8Array<ArrayBuffer>[] = []
    let received = 0
    const reader = reply.body?.getReader()
    for (let piece = await reader?.read(); piece && !piece.done; piece = await reader?.read()) {
      wait()
      pieces.push(piece.value)
      received += piece.value.length
      onProgress?.(received, total)
    }
    const type = reply.headers.get('content-type') ?? ''
    return { statusCode: reply.status, file: new Blob(pieces, { type }), errMsg: 'download:ok' }
  } catch (error) {
    return { statusCode: 0, errMsg: failure(error).errMsg }
  } finally {
    clearTimeout(timer)
  }
}

/** A reply that arrives in pieces. Each piece is passed on as soon as it arrives. */
export interface StreamTask {
  onHeaders: (listener: (header: Headers, statusCode: number) => void) => void
  onChunk: (listener: (piece: Uint8Array) => void) => void
  /** Called at the end of the transfer, with a text if the transfer has broken off. */
  onEnd: (listener: (failure?: string) => void) => void
  abort: () => void
}

export function httpStream(request: HttpRequest): StreamTask {
  const abort = new AbortController()
  let tellHeaders: Parameters<StreamTask['onHeaders']>[0] = () => {}
  let tellChunk: Parameters<StreamTask['onChunk']>[0] = () => {}
  let tellEnd: Parameters<StreamTask['onEnd']>[0] = () => {}

  async function run() {
    const [url, init] = prepare(request)
    const reply = await fetch(url, { ...init, signal: abort.signal })
    tellHeaders(Object.fromEntries(reply.headers), reply.status)
    const reader = reply.body?.getReader()
    for (let piece = await reader?.read(); piece && !piece.done; piece = await reader?.read()) tellChunk(piece.value)
  }

  run().then(() => tellEnd(), (error) => {
    log.debug('stream broke off', failure(error).errMsg)
    tellEnd(failure(error).errMsg)
  })

  return {
    onHeaders: (listener) => { tellHeaders = listener },
    onChunk: (listener) => { tellChunk = listener },
    onEnd: (listener) => { tellEnd = listener },
    abort: () => abort.abort(),
  }
}
