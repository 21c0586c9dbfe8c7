import type { MiddlewareHandler } from 'hono'
import { bodyLimit } from 'hono/body-limit'
import { Ask, Exam } from '@/api'
import { plainPath } from './answer'
import { pathOnHost } from './protocol'
import { LARGEST } from './uploads'

const MB = 1024 * 1024

/** Base64 makes a picture a third longer, and a form has other fields. */
const PICTURES = 1.4 * LARGEST.picture + MB

/** In bytes, by the path on a host. */
const LARGER: Record<string, number> = {
  'image/upload': PICTURES,
  'image/base64/upload': PICTURES,
  'file/upload': LARGEST.document + MB,
  'userearnings/error_correct_jfc.aspx': PICTURES,
  [plainPath(Ask.GENERALOCR)]: PICTURES,
  [plainPath(Ask.REC_PAGER)]: PICTURES,
  /** All the questions of a document. */
  [plainPath(Exam.SAVE_USER_TIKU_BY_ASK)]: 4 * MB,
}

/** What a request may weigh: a record is small, and whoever reads a large one keeps all others waiting. */
export const limitBody: MiddlewareHandler = (c, next) => {
  const { raw, path } = c.req
  if (raw.body && raw.headers.has('transfer-encoding')) {
    // what comes in chunks is counted as it is read, and handed on in a copy; only a true request can be copied
    c.req.raw = new Request(raw.url, { method: raw.method, headers: raw.headers, body: raw.body, duplex: 'half' } as RequestInit)
  }
  return bodyLimit({
    maxSize: LARGER[pathOnHost(path)] ?? MB,
    onError: c => c.json({ resultCode: 'SIZE_ERROR', resultMsg: '提交的内容超出上限，请减少后重试' }),
  })(c, next)
}
