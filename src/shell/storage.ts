import { shallowReactive } from 'vue'
import { log } from './log'

/** Names of stored records that could not be read. Their texts were saved under other names. */
export const brokenRecords = shallowReactive<string[]>([])

/** Some browsers refuse their storage to the app. The records are then kept until the app ends. */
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

/** Records that did not fit into the storage. They are kept until the app ends. */
const overflow = new Map<string, string>()

const read = (name: string) => overflow.get(name) ?? records.getItem(name)

function keep(name: string, text: string): boolean {
  try {
    records.setItem(name, text)
    overflow.delete(name)
    return true
  } catch (error) {
    log.error(`no room to store "${name}"`, error)
    overflow.set(name, text)
    return false
  }
}

function remove(name: string) {
  overflow.delete(name)
  records.removeItem(name)
}

/** Saves the text of a broken record under a new name, without overwriting earlier copies. */
function putAside(name: string, text: string) {
  let copy = `${name}_broken`
  for (let count = 2; read(copy) !== null; count++) copy = `${name}_broken_${count}`

  log.error(`stored record "${name}" is broken`)
  remove(name)
  keep(copy, text)
  brokenRecords.push(name)
}

function parse(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}

/** The phone's key-value storage: each record is JSON text under its name. */
export const storage = {
  /** A text that is not JSON, or whose value does not pass `hasShape`, is put aside, and `undefined` is returned. */
  get<Value = unknown>(name: string, hasShape: (value: unknown) => boolean = () => true): Value | undefined {
    const text = read(name)
    if (text === null) return undefined

    const value = parse(text)
    if (value !== undefined && hasShape(value)) return value as Value

    putAside(name, text)
    return undefined
  },

  /** Returns false when the storage is full. The record is then kept until the app ends. */
  set: (name: string, value: unknown) => keep(name, JSON.stringify(value ?? null)),
  remove,
}
