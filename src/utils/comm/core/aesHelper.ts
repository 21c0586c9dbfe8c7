import { decryptText, encryptText } from '@/api/cipher'
import { siteConfig } from '@/config/siteConfig'

const { signKey, encryptKey } = siteConfig.appSign

/** Encryption with the app's own keys. Decryption throws an error if the text was encrypted with another key. */
export const aesHelper = {
  signKey,
  aesEncrypt: (text: string) => encryptText(text, encryptKey),
  aesDecode2: (text: string) => decryptText(text, encryptKey),
  aesDecode: (text: string, key = siteConfig.defaultKey) => decryptText(text, key),
}
