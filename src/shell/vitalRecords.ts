import { storage } from './storage'

/** In seconds. */
const COOKIE_LASTS = 7 * 24 * 60 * 60

function writeCookie(name: string, text: string, seconds: number) {
  document.cookie = `${name}=${encodeURIComponent(text)}; max-age=${seconds}; path=/; samesite=strict`
}

function readCookie(name: string): unknown {
  const cookie = document.cookie.split('; ').find(pair => pair.startsWith(`${name}=`))
  try {
    return cookie && JSON.parse(decodeURIComponent(cookie.slice(name.length + 1)))
  } catch {
    return undefined
  }
}

/**
 * Small records that must outlast the end of the app even when the storage is full. They then lie in a cookie, which
 * has room of its own and, unlike the session's storage, is still there when the tab was closed. Not for secrets.
 */
export const vitalRecords = {
  get<Value>(name: string): Value | undefined {
    const spare = readCookie(name)
    return spare === undefined ? storage.get<Value>(name) : spare as Value
  },

  /** False when the storage is full; the `spare` is then what outlasts the app, where all of it is too much for a cookie. */
  set(name: string, value: unknown, spare = value) {
    const isStored = storage.set(name, value)
    writeCookie(name, isStored ? '' : JSON.stringify(spare ?? null), isStored ? 0 : COOKIE_LASTS)
    return isStored
  },
}
