import { buffer } from 'node:stream/consumers'
import type { Context, Next } from 'hono'
import { Ask, Exam } from '@/api'
import type { Asked } from './answer'
import { plainPath } from './answer'
import { pathOnHost } from './protocol'
import { refuse } from './refusal'
import { LARGEST } from './uploads'

const MB = 1024 * 1024

/** Base64 makes a picture a third longer, and a form has other fields. */
const PICTURES = 1.4 * LARGEST.picture + MB

/** In bytes. The business API takes records, all other hosts forms: to read one of many fields takes much longer. */
const usualMost = (path: string) => path.startsWith('/service/business/') ? MB : MB / 8

/** In bytes, by the path on a host. */
const LARGER: Record<string, number> = {
  'image/upload': PICTURES,
  'image/base64/upload': PICTURES,
  'file/upload': LARGEST.document + MB,
  'userearnings/error_correct_jfc.aspx': PICTURES,
  /** What is cut out of a photo for one question. Whole photos are uploaded. */
  [plainPath(Ask.GENERALOCR)]: 6 * MB,
  /** All the questions of a document. */
  [plainPath(Exam.SAVE_USER_TIKU_BY_ASK)]: 4 * MB,
}

/** The hosts to which files are sent read their forms piece by piece; all others get the body whole. */
const takesFiles = ({ req }: Context) => /^\/service\/(upload|site)\//.test(req.path)

const tooHeavy = () => refuse('SIZE_ERROR', '提交的内容超出上限，请减少后重试')

/** The body as it arrives. What a request may weigh has a bound: whoever reads a large record keeps all others waiting. */
export async function* bodyOf(c: Context<Asked>): AsyncGenerator<Buffer> {
  let room = LARGER[pathOnHost(c.req.path)] ?? usualMost(c.req.path)
  if (Number(c.req.header('content-length')) > room) tooHeavy()

  for await (const piece of c.env.incoming.iterator({ destroyOnReturn: false })) { // a refusal is told over the same connection
    room -= piece.length
    if (room < 0) tooHeavy()
    yield piece
  }
}

export async function readBody(c: Context<Asked>, next: Next) {
  if (c.req.method !== 'GET' && !takesFiles(c)) Object.assign(c.env.incoming, { rawBody: await buffer(bodyOf(c)) })
  return next()
}
