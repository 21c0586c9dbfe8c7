/**
 * The same cipher as in `src/api/cipher.ts`, but built into Node. The app's version needs
 * seconds for a large photo, and blocks all other requests meanwhile.
 */
import { createCipheriv, createDecipheriv, createHash } from 'node:crypto'

const FORM = 'aes-128-ecb'

export function encryptText(text: string, key: string): string {
  const cipher = createCipheriv(FORM, key, null)
  return cipher.update(text, 'utf8', 'base64') + cipher.final('base64')
}

/** Throws when the text was not enciphered with this key. */
export function decryptText(cipherText: string, key: string): string {
  const cipher = createDecipheriv(FORM, key, null)
  return new TextDecoder('utf-8', { fatal: true }).decode(Buffer.concat([cipher.update(cipherText, 'base64'), cipher.final()]))
}

export const signBody = (body: string | undefined, signKey: string) => createHash('md5').update((body ?? 'null') + signKey).digest('hex')
