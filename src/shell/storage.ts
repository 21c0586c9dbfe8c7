import { log } from './log'

/** Names of stored records that could not be read; their text was put aside, not lost. */
export const brokenRecords: string[] = []

/** The phone's key-value storage: each record is JSON text under its name. */
export const storage = {
  get<Value = unknown>(name: string): Value | undefined {
    const text = localStorage.getItem(name)
    if (text === null) return undefined

    try {
      return JSON.parse(text) as Value
    } catch {
      log.error(`stored record "${name}" is broken`)
      brokenRecords.push(name)
      localStorage.setItem(`${name}_broken`, text)
      localStorage.removeItem(name)
      return undefined
    }
  },

  /** Throws when the storage is full or closed to the app. */
  set: (name: string, value: unknown) => localStorage.setItem(name, JSON.stringify(value ?? null)),
  remove: (name: string) => localStorage.removeItem(name),
}
