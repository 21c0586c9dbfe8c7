import { md5 } from '@/api/cipher'
import type { AccountLogin } from '@/api/user'
import { secrets } from '@/shell/secrets'
import { storage } from '@/shell/storage'

const SAVED_LOGIN = 'savedLogin'

interface SavedLogin extends AccountLogin {
  /** Missing in logins from earlier versions. */
  userId?: number
}

/** Earlier versions stored the login scrambled in the open storage. This record contains the name of the record with that login. */
const EARLIER = 'Comm.CID'

interface ScrambledLogin {
  /** Version of the format. Only version 1 exists. */
  v: number
  /** Salt. */
  s: string
  /** Two hexadecimal digits for each character. */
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

/** The only login that the phone remembers: the last one with a password, or the guest account that the service has made. */
export const savedLoginStore = {
  /** Returns false if the browser cannot protect passwords (over plain http). The phone then remembers no login. */
  async save({ username, password, userId }: SavedLogin): Promise<boolean> {
    const isSaved = !!username && !!password && await secrets.set(SAVED_LOGIN, { username: username.trim(), password, userId })
    if (isSaved) removeEarlier()
    return isSaved
  },

  async load(): Promise<SavedLogin | null> {
    const saved = await secrets.get<SavedLogin>(SAVED_LOGIN)
    const login = saved ?? readEarlier()
    // a guest has no other copy of the password, so the old record stays until the new one has been stored
    if (saved || !login || await secrets.set(SAVED_LOGIN, login)) removeEarlier()
    return login
  },

  /** Call this after a change of password: stores the new password if the remembered login has one of these names. */
  async renew(names: (string | undefined)[], password: string) {
    const saved = await savedLoginStore.load()
    if (saved && names.includes(saved.username)) await savedLoginStore.save({ ...saved, password })
  },

  /** Call this after the deletion of an account. The login of another user stays, since a guest has no other copy of the password. */
  async clear(userId?: number) {
    const saved = await savedLoginStore.load()
    if (saved?.userId && saved.userId !== userId) return

    await secrets.remove(SAVED_LOGIN)
    removeEarlier()
  },
}
