import { refuseShape } from './refusal'

/** Limit in bytes for a text in a form. */
const LONGEST_TEXT = 100_000
const MOST_PARTS = 20

type Pieces = AsyncGenerator<Buffer>

interface Part {
  name: string
  /** Undefined for a text. */
  fileName?: string
  /** Has to be read before the next part. */
  content: Pieces
}

export async function textIn(pieces: Pieces): Promise<string> {
  let bytes = Buffer.alloc(0)
  for await (const piece of pieces) {
    bytes = Buffer.concat([bytes, piece])
    if (bytes.length > LONGEST_TEXT) refuseShape()
  }
  return bytes.toString()
}

/** Yields the parts of a form while it arrives, so that a large file is never in memory as a whole. */
export async function* partsOf(body: Pieces, contentType = ''): AsyncGenerator<Part> {
  const [, boundary] = /^multipart\/form-data;.*boundary="?([^";]{1,70})(?:[";]|$)/i.exec(contentType) ?? refuseShape()
  let arrived = Buffer.from('\r\n') // the first boundary has no line break before it, but the search below expects one

  async function waitForMore() {
    const { value, done } = await body.next()
    if (done) refuseShape()
    arrived = Buffer.concat([arrived, value])
  }

  async function* upTo(end: string): Pieces {
    for (let at = -1; at < 0;) {
      at = arrived.indexOf(end)
      const ready = at < 0 ? arrived.length - end.length : at
      if (ready > 0) {
        yield arrived.subarray(0, ready)
        arrived = arrived.subarray(ready)
      }
      if (at < 0) await waitForMore()
    }
    arrived = arrived.subarray(end.length)
  }

  const nextPart = `\r\n--${boundary}`
  await textIn(upTo(nextPart))
  for (let count = 0; ; count++) {
    while (arrived.length < 2) await waitForMore()
    if (arrived.toString('latin1', 0, 2) === '--') return
    if (count === MOST_PARTS) refuseShape()

    const head = await textIn(upTo('\r\n\r\n'))
    const [, name] = /;\s*name="([^"]*)"/i.exec(head) ?? refuseShape()
    yield { name, fileName: /;\s*filename="([^"]*)"/i.exec(head)?.[1], content: upTo(nextPart) }
  }
}

/** Decodes Base64 text, in which some phones put line breaks. */
export async function* fromBase64(text: Pieces): Pieces {
  let rest = ''
  for await (const piece of text) {
    const letters = rest + piece.toString('latin1').replace(/\s+/g, '')
    const whole = letters.length - letters.length % 4
    yield Buffer.from(letters.slice(0, whole), 'base64')
    rest = letters.slice(whole)
  }
  yield Buffer.from(rest, 'base64')
}
