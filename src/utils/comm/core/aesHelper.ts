import { decryptText, encryptText } from '@/api/cipher'
import { siteConfig } from '@/config/siteConfig'

const { signKey, encryptKey } = siteConfig.appSign

/** The cipher under the app's own keys. Deciphering throws on a text of another key. */
export const aesHelper = {
  signKey,
  aesEncrypt: (text: string) => encryptText(text, encryptKey),
  aesDecode2: (text: string) => decryptText(text, encryptKey),
  aesDecode: (text: string, key = siteConfig.defaultKey) => decryptText(text, key),
}
