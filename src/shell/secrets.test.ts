// @vitest-environment node
import { beforeEach, expect, it, vi } from 'vitest'
import { secrets } from './secrets'

const stores: Record<string, Map<string, unknown>> = { keys: new Map(), records: new Map() }

/** Imitates the parts of the browser's database that the store uses. */
const indexedDB = {
  open() {
    const request = { result: { transaction, close() {} }, onsuccess() {} }
    setTimeout(() => request.onsuccess())
    return request
  },
}

function transaction(name: string) {
  const rows = stores[name]
  const write = (value: unknown, id: string) => ({ result: rows.set(id, structuredClone(value)) })
  const store = {
    get: (id: string) => ({ result: rows.get(id) }),
    add: write,
    put: write,
    delete: (id: string) => ({ result: rows.delete(id) }),
  }
  const running = { objectStore: () => store, oncomplete() {} }
  setTimeout(() => running.oncomplete())
  return running
}

const account = { username: 'lin', password: '秘密-4711' }
let logged: unknown[][]

beforeEach(() => {
  stores.keys.clear()
  stores.records.clear()
  logged = []
  vi.spyOn(console, 'error').mockImplementation((...line) => void logged.push(line))
  vi.stubGlobal('indexedDB', indexedDB)
  return () => vi.unstubAllGlobals()
})

it('returns a record until it is removed, also if the database fails once', async () => {
  expect(await secrets.get('account')).toBeNull()
  expect(await secrets.set('account', account)).toBe(true)
  vi.spyOn(indexedDB, 'open').mockImplementationOnce(() => {
    throw new Error('the connection is lost')
  })
  expect(await secrets.get('account')).toEqual(account)
  await secrets.remove('account')
  expect(await secrets.get('account')).toBeNull()
})

it('stores neither the record nor its key in readable form', async () => {
  await secrets.set('account', account)
  const { data } = stores.records.get('account') as { data: ArrayBuffer }
  expect(Buffer.from(data).toString()).not.toContain('4711')
  await expect(crypto.subtle.exportKey('raw', stores.keys.get('key') as CryptoKey)).rejects.toThrow()
})

it('returns no record when the key is lost', async () => {
  await secrets.set('account', account)
  stores.keys.clear()
  expect(await secrets.get('account')).toBeNull()
})

it('stores nothing if the browser has no encryption, and never logs a value', async () => {
  vi.stubGlobal('crypto', { getRandomValues: (bytes: Uint8Array) => bytes })
  expect(await secrets.set('account', account)).toBe(false)
  expect(stores.records.size).toBe(0)
  expect(JSON.stringify(logged)).not.toContain('4711')
})
