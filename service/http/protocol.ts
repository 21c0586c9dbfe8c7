import type { Envelope, Fields } from '@/api/endpoint'
import { settings } from '../settings'
import { decryptText, encryptText, signBody } from './cipher'
import { refuse, refuseShape } from './refusal'

/** Limits for the depth of a record and the length of its lists. The app never reaches them. */
const DEEPEST = 16
const MOST_ENTRIES = 5000
/** Limits for the number of ids in a request and the length of an id. The app never reaches them. */
const MOST_IDS = 200
const LONGEST_ID = 12

/** The path without the host: "/service/business//ask/search" becomes "ask/search". */
export const pathOnHost = (path: string) => path.replace(/^\/service\/\w+\/+/, '')

function isTame(value: unknown, depth = 0): boolean {
  if (typeof value !== 'object' || value === null) return true

  const entries = Object.values(value)
  return depth < DEEPEST && entries.length <= MOST_ENTRIES && !Object.hasOwn(value, '__proto__')
    && entries.every(inner => isTame(inner, depth + 1))
}

/** Parses a record from outside. Refuses records that are too deep or too long, or have a field `__proto__`. */
export function readJson(text: string): unknown {
  const value = JSON.parse(text)
  return isTame(value) ? value : refuseShape()
}

/** The ids in a list or in a text such as "1011,1012", each once. */
export function idsIn(list: string | number[]): number[] {
  const text = String(list)
  if (text.length > MOST_IDS * LONGEST_ID) refuseShape()

  const ids = new Set(text.split(',').map(Number))
  return ids.size > MOST_IDS ? refuseShape() : [...ids]
}

/** Checks the signature and deciphers the body. Returns a record, or a text if the body is not JSON. An empty record is sent without a body. */
export function readSigned(body: string, sign = ''): unknown {
  if (sign !== signBody(body || undefined, settings.signKey)) refuse('SIGN_ERROR', '签名错误')
  if (!body) return {}

  const text = decipher(body)
  try {
    return readJson(text)
  } catch (error) {
    if (error instanceof SyntaxError) return text
    throw error
  }
}

function decipher(body: string): string {
  try {
    return decryptText(body, settings.encryptKey)
  } catch {
    return refuse('DECRYPT_ERROR', '请求内容无法解密')
  }
}

/** The fields of an unsigned form, or of the query of a GET. */
export const readForm = (text: string): Fields => Object.fromEntries(new URLSearchParams(text))

/** Enciphers the model if it is a text. Records are sent as they are. */
export const sealed = ({ model, ...envelope }: Envelope): Envelope =>
  ({ ...envelope, model: typeof model === 'string' ? encryptText(model, settings.encryptKey) : model })
