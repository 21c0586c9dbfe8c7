import { chmodSync, existsSync, mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { migrate } from 'drizzle-orm/better-sqlite3/migrator'
import { projectFolder } from '../settings'
import { FIRST_ID } from './columns'
import type { Db } from './connection'
import { connect } from './connection'
import { putInSamples } from './samples'

export const MIGRATIONS = join(projectFolder, 'service/database/migrations')

/** Every commit is on the disk before the service replies. */
const LASTING = 'pragma journal_mode = wal; pragma synchronous = full'
const FLEETING = 'pragma journal_mode = memory; pragma synchronous = off'

/** Error codes of a damaged file. After any other error, such as a full disk or a failed migration, the file is still good. */
const DAMAGED = /^SQLITE_(NOTADB|CORRUPT)/

/** The database file, and the files beside it in which SQLite keeps the latest changes. */
const filesOf = (file: string) => ['', '-wal', '-shm'].map(ending => file + ending).filter(path => existsSync(path))

function openFile(file: string, pragmas: string, migrationsFolder = MIGRATIONS): Db {
  writeFileSync(file, '', { flag: 'a', mode: 0o600 })
  const db = connect(file)
  try {
    db.$client.exec(`${pragmas}; pragma foreign_keys = off`) // otherwise rebuilding a table would delete the rows that refer to it
    migrate(db, { migrationsFolder })
    // ids up to FIRST_ID are kept for samples, also in a table that was just rebuilt
    db.$client.exec(`
      pragma foreign_keys = on;
      update sqlite_sequence set seq = ${FIRST_ID} where seq < ${FIRST_ID};
      insert into sqlite_sequence select name, ${FIRST_ID} from sqlite_schema
      where type = 'table' and sql like '%autoincrement%' and name not in (select name from sqlite_sequence)`)
    putInSamples(db)
    return db
  } catch (error) {
    db.$client.close()
    throw error
  }
}

/** Opens the file. A damaged file is renamed, never overwritten, and a new one takes its place. After any other error the file stays. */
function openOrPutAside(file: string, migrations: string): Db {
  try {
    return openFile(file, LASTING, migrations)
  } catch (error) {
    const { code = '', message } = ((error as Error).cause ?? error) as NodeJS.ErrnoException
    if (!DAMAGED.test(code)) {
      throw Object.assign(new Error(`The database ${file} could not be opened (${message}). It was left as it is.`, { cause: error }), { code })
    }

    const aside = `${file}.broken-${Date.now()}`
    filesOf(file).forEach(path => renameSync(path, aside + path.slice(file.length)))
    console.error(`The database could not be read (${message}). It was moved to ${aside}, and the service starts with a new one.`)
    return openFile(file, LASTING, migrations)
  }
}

/** Opens the service's database file, and brings its tables and samples up to this version. */
export function openDatabase(file: string, migrations = MIGRATIONS): Db {
  mkdirSync(dirname(file), { recursive: true })
  filesOf(file).forEach(path => chmodSync(path, 0o600))
  return openOrPutAside(file, migrations)
}

let freshFile: Buffer | undefined

/** Opens a database for one test. Tables and samples are made once in a process; later databases are copies of the first. */
export function openFleetingDatabase(file: string): Db {
  if (freshFile) {
    writeFileSync(file, freshFile)
    const db = connect(file)
    db.$client.exec(FLEETING)
    return db
  }

  const db = openFile(file, FLEETING)
  freshFile = readFileSync(file)
  return db
}
