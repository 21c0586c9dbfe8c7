import { indexedStores } from './indexedStore'
import { log } from './log'

interface Sealed {
  iv: Uint8Array<ArrayBuffer>
  data: ArrayBuffer
}

const THE_KEY = 'key'

const inStore = indexedStores('secrets', ['keys', 'records'])

/** The key of this installation. The browser uses the key for the app, but never reveals it. */
async function readKey(): Promise<CryptoKey> {
  const find = () => inStore<CryptoKey>('keys', 'readonly', store => store.get(THE_KEY))
  const kept = await find()
  if (kept) return kept

  const created = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt'])
  await inStore('keys', 'readwrite', store => store.add(created, THE_KEY))
    .catch(() => log.debug('another tab was quicker to make the key'))
  return find()
}

/**
 * The phone's protected storage for passwords. Browsers without encryption (over plain http) store nothing.
 * Only names are logged, because even an error may contain a part of the value.
 */
export const secrets = {
  /** Returns null when there is no such record, or when it cannot be decrypted here. */
  async get<Value>(name: string): Promise<Value | null> {
    try {
      const sealed = await inStore<Sealed | undefined>('records', 'readonly', store => store.get(name))
      if (!sealed) return null

      const text = await crypto.subtle.decrypt({ name: 'AES-GCM', iv: sealed.iv }, await readKey(), sealed.data)
      return JSON.parse(new TextDecoder().decode(text)) as Value
    } catch {
      log.error(`the protected record "${name}" cannot be read`)
      return null
    }
  },

  async set(name: string, value: unknown): Promise<boolean> {
    try {
      const iv = crypto.getRandomValues(new Uint8Array(12))
      const text = new TextEncoder().encode(JSON.stringify(value))
      const data = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, await readKey(), text)
      await inStore('records', 'readwrite', store => store.put({ iv, data } satisfies Sealed, name))
      return true
    } catch {
      log.error(`the record "${name}" could not be protected and is not kept`)
      return false
    }
  },

  async remove(name: string): Promise<void> {
    await inStore('records', 'readwrite', store => store.delete(name)).catch(() => log.error(`could not remove "${name}"`))
  },
}
