import { storage } from './storage'

/** In seconds. */
const COOKIE_LASTS = 7 * 24 * 60 * 60
/** Length of the value. Browsers ignore longer cookies, and would keep the old value. */
const LONGEST_COOKIE = 4000

function writeCookie(name: string, text: string) {
  const value = encodeURIComponent(text)
  const [kept, seconds] = value && value.length < LONGEST_COOKIE ? [value, COOKIE_LASTS] : ['', 0]
  document.cookie = `${name}=${kept}; max-age=${seconds}; path=/; samesite=strict`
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
 * Small records that must survive the end of the app, even when the storage is full. They are then stored in a cookie,
 * which has its own space and, unlike session storage, also survives when the tab is closed. Never store secrets here.
 */
export const vitalRecords = {
  get<Value>(name: string): Value | undefined {
    const spare = readCookie(name)
    return spare === undefined ? storage.get<Value>(name) : spare as Value
  },

  set: (name: string, value: unknown) =>
    writeCookie(name, storage.set(name, value) ? '' : JSON.stringify(value ?? null)),
}
