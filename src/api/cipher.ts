import { ecb } from '@noble/ciphers/aes.js'
import { md5 as md5Bytes } from '@noble/hashes/legacy.js'
import { bytesToHex } from '@noble/hashes/utils.js'

const utf8 = new TextEncoder()

/** Enciphers with AES-128 (ECB mode, PKCS#7 padding) and returns Base64. Request bodies and text models are sent like this. */
export function encryptText(text: string, key: string): string {
  return toBase64(ecb(utf8.encode(key)).encrypt(utf8.encode(text)))
}

/** Throws when the text was not enciphered with this key. */
export function decryptText(cipherText: string, key: string): string {
  const bytes = ecb(utf8.encode(key)).decrypt(fromBase64(cipherText))
  return new TextDecoder('utf-8', { fatal: true }).decode(bytes)
}

export const md5 = (text: string) => bytesToHex(md5Bytes(utf8.encode(text)))

/** The signature of a request. Without a body, the word "null" is signed. */
export const signBody = (body: string | undefined, signKey: string) => md5((body ?? 'null') + signKey)

export function toBase64(bytes: Uint8Array): string {
  const CHUNK = 0x8000 // more arguments at once overflow the call stack
  let binary = ''
  for (let at = 0; at < bytes.length; at += CHUNK) {
    binary += String.fromCharCode(...bytes.subarray(at, at + CHUNK))
  }
  return btoa(binary)
}

export const fromBase64 = (text: string) => Uint8Array.from(atob(text), letter => letter.charCodeAt(0))
