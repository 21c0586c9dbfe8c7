import { decryptText, encryptText, signBody } from '@/api/cipher'
import type { Envelope, Fields } from '@/api/endpoint'
import { refuse } from './answer'
import { settings } from './settings'

/**
 * What a signed body asks: a record, or the bare text of a caller that sends one.
 * An empty record travels without a body.
 */
export function readSigned(body: string, sign = ''): unknown {
  if (sign !== signBody(body || undefined, settings.signKey)) refuse('SIGN_ERROR', '签名错误')
  if (!body) return {}

  const text = decipher(body)
  try {
    return JSON.parse(text)
  } catch {
    return text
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
