import { log } from './log'

/** Names of stored records that could not be read; their text was put aside, not lost. */
export const brokenRecords: string[] = []

/** A browser may close its storage to the app; the records then last for this run. */
function openRecords(): Pick<Storage, 'getItem' | 'setItem' | 'removeItem'> {
  try {
    return localStorage
  } catch {
    const records = new Map<string, string>()
    return {
      getItem: name => records.get(name) ?? null,
      setItem: (name, text) => void records.set(name, text),
      removeItem: name => void records.delete(name),
    }
  }
}

const records = openRecords()

function keep(name: string, text: string): boolean {
  try {
    records.setItem(name, text)
    return true
  } catch (error) {
    log.error(`no room to store "${name}"`, error)
    return false
  }
}

/** The phone's key-value storage: each record is JSON text under its name. */
export const storage = {
  get<Value = unknown>(name: string): Value | undefined {
    const text = records.getItem(name)
    if (text === null) return undefined

    try {
      return JSON.parse(text) as Value
    } catch {
      log.error(`stored record "${name}" is broken`)
      brokenRecords.push(name)
      records.removeItem(name)
      keep(`${name}_broken`, text)
      return undefined
    }
  },

  /** False when the storage is full. */
  set: (name: string, value: unknown) => keep(name, JSON.stringify(value ?? null)),
  remove: (name: string) => records.removeItem(name),
}
