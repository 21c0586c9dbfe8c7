import { chmodSync, existsSync, mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { migrate } from 'drizzle-orm/better-sqlite3/migrator'
import { projectFolder } from '../settings'
import { FIRST_ID } from './columns'
import type { Db } from './connection'
import { connect } from './connection'
import { putInSamples } from './samples'

export const MIGRATIONS = join(projectFolder, 'service/database/migrations')

/** A commit is on the disk before anybody hears of it. */
const LASTING = 'pragma journal_mode = wal; pragma synchronous = full'
const FLEETING = 'pragma journal_mode = memory; pragma synchronous = off'

/** Faults that lie in the file itself. A full disk or another process's lock is no reason to give it up. */
const UNUSABLE = /^SQLITE_(NOTADB|CORRUPT|ERROR)/

function openTables(file: string, pragmas: string, migrationsFolder = MIGRATIONS): Db {
  const db = connect(file)
  try {
    db.$client.exec(`${pragmas}; pragma foreign_keys = off`) // a table that is rebuilt must not take the rows of others with it
    migrate(db, { migrationsFolder })
    // the ids below the first are the samples', also in a table that was just rebuilt
    db.$client.exec(`
      pragma foreign_keys = on;
      update sqlite_sequence set seq = ${FIRST_ID} where seq < ${FIRST_ID};
      insert into sqlite_sequence select name, ${FIRST_ID} from sqlite_schema
      where type = 'table' and sql like '%autoincrement%' and name not in (select name from sqlite_sequence)`)
    return db
  } catch (error) {
    db.$client.close()
    throw error
  }
}

/** A file that can't be opened is put aside, never overwritten. */
function openOrPutAside(file: string, migrations: string): Db {
  try {
    return openTables(file, LASTING, migrations)
  } catch (error) {
    const { code = '', message } = ((error as Error).cause ?? error) as NodeJS.ErrnoException
    if (!UNUSABLE.test(code)) throw error

    const aside = `${file}.broken-${Date.now()}`
    for (const ending of ['', '-wal', '-shm']) {
      if (existsSync(file + ending)) renameSync(file + ending, aside + ending)
    }
    console.error(`The state could not be read (${message}). It lies in ${aside} now; the service starts with a fresh one.`)
    return openTables(file, LASTING, migrations)
  }
}

/** The file in which the service keeps what people do, brought up to this version's tables and samples. */
export function openDatabase(file: string, migrations = MIGRATIONS): Db {
  mkdirSync(dirname(file), { recursive: true })
  writeFileSync(file, '', { flag: 'a', mode: 0o600 })
  const db = openOrPutAside(file, migrations)
  chmodSync(file, 0o600)
  putInSamples(db)
  return db
}

let freshFile: Buffer | undefined

/** A database for as long as one test. A process makes tables and samples once; every later one is a copy. */
export function openFleetingDatabase(file: string): Db {
  if (freshFile) {
    writeFileSync(file, freshFile)
    const db = connect(file)
    db.$client.exec(FLEETING)
    return db
  }

  const db = openTables(file, FLEETING)
  putInSamples(db)
  freshFile = readFileSync(file)
  return db
}
