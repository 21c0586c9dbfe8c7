import type { Db } from './connection'
import { samplesPutIn } from './tables'

const declared = new Map<string, (db: Db) => void>()

/**
 * Declares sample rows. They are added to each database file once, so changes by users stay, and an existing file
 * also gets the samples of a later version. The samples of all imported modules are added first.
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
      // an existing file may lack rows that the samples need, such as a sample person who has closed the account
      console.error(`The samples "${name}" do not fit this file and are left out.`, error)
    }
  }
}
