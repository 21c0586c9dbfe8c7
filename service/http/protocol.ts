import type { Envelope, Fields } from '@/api/endpoint'
import { settings } from '../settings'
import { decryptText, encryptText, signBody } from './cipher'
import { refuse, refuseShape } from './refusal'

/** No record of the app is nested deeper, and no list in one is longer. */
const DEEPEST = 16
const MOST_ENTRIES = 5000
/** No page names more things at once, or writes an id with more characters. */
const MOST_IDS = 200
const LONGEST_ID = 12

/** What is asked of a host: "/service/business//ask/search" is "ask/search". */
export const pathOnHost = (path: string) => path.replace(/^\/service\/\w+\/+/, '')

function isTame(value: unknown, depth = 0): boolean {
  if (typeof value !== 'object' || value === null) return true

  const entries = Object.values(value)
  return depth < DEEPEST && entries.length <= MOST_ENTRIES && !Object.hasOwn(value, '__proto__')
    && entries.every(inner => isTame(inner, depth + 1))
}

/** A record from outside, fit to be walked, copied and kept. */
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

/**
 * What a signed body asks: a record, or the bare text of a caller that sends one.
 * An empty record travels without a body.
 */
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

/** The fields of an unsigned form, which also travel behind the address of a GET. */
export const readForm = (text: string): Fields => Object.fromEntries(new URLSearchParams(text))

/** Text models travel enciphered, records as they are. */
export const sealed = ({ model, ...envelope }: Envelope): Envelope =>
  ({ ...envelope, model: typeof model === 'string' ? encryptText(model, settings.encryptKey) : model })
