import { decryptText, encryptText, signBody } from '@/api/cipher'
import type { Envelope, Fields } from '@/api/endpoint'
import { settings } from '../settings'
import { refuse, refuseShape } from './refusal'

/** No record of the app is nested deeper. */
const DEEPEST = 16

/** What is asked of a host: "/service/business//ask/search" is "ask/search". */
export const pathOnHost = (path: string) => path.replace(/^\/service\/\w+\/+/, '')

function isTame(value: unknown, depth = 0): boolean {
  if (typeof value !== 'object' || value === null) return true
  return depth < DEEPEST && !Object.hasOwn(value, '__proto__') && Object.values(value).every(inner => isTame(inner, depth + 1))
}

/** A record from outside, fit to be walked, copied and kept. */
export function readJson(text: string): unknown {
  const value = JSON.parse(text)
  return isTame(value) ? value : refuseShape()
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
