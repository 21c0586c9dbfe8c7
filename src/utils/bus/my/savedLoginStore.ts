import { md5 } from '@/api/cipher'
import type { AccountLogin } from '@/api/user'
import { secrets } from '@/shell/secrets'
import { storage } from '@/shell/storage'

const SAVED_LOGIN = 'savedLogin'

/** Earlier versions kept the login scrambled in the open storage; this record says under which name. */
const EARLIER = 'Comm.CID'

interface ScrambledLogin {
  /** The form's version; there was no other than 1. */
  v: number
  /** Salt. */
  s: string
  /** Two hexadecimal digits a character. */
  d: string
}

function unscramble({ s: salt, d: digits }: ScrambledLogin): string {
  const bytes = digits.match(/../g) ?? []
  let key = ''
  for (let block = 0; key.length < bytes.length; block += 1) key += md5(`${salt}:${block}`)
  return bytes.map((byte, at) => String.fromCharCode(Number.parseInt(byte, 16) ^ key.charCodeAt(at))).join('')
}

function readEarlier(): AccountLogin | null {
  const name = storage.get<string>(EARLIER)
  const text = name && storage.get<string>(name)
  if (!text) return null

  try {
    const record: ScrambledLogin = JSON.parse(text)
    const { u: username, p: password } = JSON.parse(unscramble(record))
    return record.v === 1 && username && password ? { username, password } : null
  } catch {
    return null
  }
}

function removeEarlier() {
  const name = storage.get<string>(EARLIER)
  if (name) storage.remove(name)
  storage.remove(EARLIER)
}

/** The one login that the phone remembers: of who last used a password, or of the guest that the service made. */
export const savedLoginStore = {
  /** False from a browser that protects nothing (plain http): it remembers nothing. */
  async save({ username, password }: AccountLogin): Promise<boolean> {
    const isSaved = !!username && !!password && await secrets.set(SAVED_LOGIN, { username, password })
    if (isSaved) removeEarlier()
    return isSaved
  },

  async load(): Promise<AccountLogin | null> {
    const saved = await secrets.get<AccountLogin>(SAVED_LOGIN)
    const login = saved ?? readEarlier()
    // a guest has no other copy of the password: it stays where it was until it is safe
    if (saved || !login || await secrets.set(SAVED_LOGIN, login)) removeEarlier()
    return login
  },

  /** After a change of password: the remembered login follows, if it goes by one of these names. */
  async renew(names: (string | undefined)[], password: string) {
    const saved = await savedLoginStore.load()
    if (saved && names.includes(saved.username)) await savedLoginStore.save({ ...saved, password })
  },

  async clear() {
    await secrets.remove(SAVED_LOGIN)
    removeEarlier()
  },
}
