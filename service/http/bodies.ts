import { buffer } from 'node:stream/consumers'
import type { Context, Next } from 'hono'
import { Ask, Exam } from '@/api'
import type { Asked } from './answer'
import { plainPath } from './answer'
import { pathOnHost } from './protocol'
import { refuse } from './refusal'
import { LARGEST } from './uploads'

const MB = 1024 * 1024

/** Limit in bytes for a body with a picture. Base64 makes a picture a third longer, and the form has other fields. */
const PICTURES = 1.4 * LARGEST.picture + MB

/** Usual limit in bytes. It is lower for hosts that receive forms, since a form with many fields takes much longer to read than a record. */
const usualMost = (path: string) => path.startsWith('/service/business/') ? MB : MB / 8

/** Higher limits in bytes, by the path on the host. */
const LARGER: Record<string, number> = {
  'image/upload': PICTURES,
  'image/base64/upload': PICTURES,
  'file/upload': LARGEST.document + MB,
  'userearnings/error_correct_jfc.aspx': PICTURES,
  /** The part of a photo that shows one question. Whole photos are sent to the upload host. */
  [plainPath(Ask.GENERALOCR)]: 6 * MB,
  /** All questions of a document. */
  [plainPath(Exam.SAVE_USER_TIKU_BY_ASK)]: 4 * MB,
}

/** Whether the host receives files. Such hosts read their forms piece by piece; all others get the whole body at once. */
const takesFiles = ({ req }: Context) => /^\/service\/(upload|site)\//.test(req.path)

const tooHeavy = () => refuse('SIZE_ERROR', '提交的内容超出上限，请减少后重试')

/** Yields the body piece by piece as it arrives. A body above the limit is refused, since reading a large record blocks all other requests. */
export async function* bodyOf(c: Context<Asked>): AsyncGenerator<Buffer> {
  let room = LARGER[pathOnHost(c.req.path)] ?? usualMost(c.req.path)
  if (Number(c.req.header('content-length')) > room) tooHeavy()

  for await (const piece of c.env.incoming.iterator({ destroyOnReturn: false })) { // the refusal is sent over the same connection, so it must stay open
    room -= piece.length
    if (room < 0) tooHeavy()
    yield piece
  }
}

export async function readBody(c: Context<Asked>, next: Next) {
  if (c.req.method !== 'GET' && !takesFiles(c)) Object.assign(c.env.incoming, { rawBody: await buffer(bodyOf(c)) })
  return next()
}
