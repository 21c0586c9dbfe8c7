import type { Db } from './connection'
import { samplesPutIn } from './tables'

const declared = new Map<string, (db: Db) => void>()

/**
 * Declares sample rows. A file gets them once, by their name: what people make of them stays, and the samples
 * of a later version reach it too. They go in after the samples of every module that this one imports.
 */
export function samples(name: string, putIn: (db: Db) => void) {
  if (declared.has(name)) throw new Error(`The samples "${name}" are declared twice`)
  declared.set(name, putIn)
}

export function putInSamples(db: Db) {
  const had = new Set(db.select().from(samplesPutIn).all().map(({ name }) => name))
  for (const [name, putIn] of declared) {
    if (had.has(name)) continue

    try {
      db.transaction(() => {
        putIn(db)
        db.insert(samplesPutIn).values({ name }).run()
      })
    } catch (error) {
      if (!had.size) throw error
      // a file in use may have lost what they build on, such as a sample person who closed the account
      console.error(`The samples "${name}" do not fit this file and are left out.`, error)
    }
  }
}
