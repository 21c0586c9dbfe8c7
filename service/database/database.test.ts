// @vitest-environment node
import { cpSync, mkdtempSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { tmpdir } from 'node:os'
import { dirname, join } from 'node:path'
import { eq, sql } from 'drizzle-orm'
import { expect, it, onTestFinished, vi } from 'vitest'
import { logins, people } from '../areas/account/tables'
import { letters } from '../areas/app/tables'
import { FIRST_ID } from './columns'
import { deleteFolder } from './deleteFolder'
import { MIGRATIONS, openDatabase } from './open'
import { samples } from './samples'

/**
 * Returns only a path; openDatabase creates the file. The folder is deleted when the test ends,
 * even if it fails, so tests close their databases before that.
 */
function newFile() {
  const folder = mkdtempSync(join(tmpdir(), 'state-'))
  onTestFinished(() => deleteFolder(folder))
  return join(folder, 'state.db')
}

it('has a migration for every change of tables (npm run migration)', async () => {
  const kit: typeof import('drizzle-kit/api') = createRequire(import.meta.url)('drizzle-kit/api')
  const modules = Object.values(import.meta.glob<object>(['./tables.ts', '../areas/*/tables.ts'], { eager: true }))
  // The exports of all modules become one list, and entries() gives them their positions as keys.
  // With their names as keys, two exports of the same name would overwrite each other.
  const declared = await kit.generateSQLiteDrizzleJson(Object.fromEntries(modules.flatMap(Object.values).entries()))

  // Sorting as text finds the newest snapshot as long as the numbers at the start of the names
  // have equal width.
  const latest = readdirSync(join(MIGRATIONS, 'meta')).filter(name => name.endsWith('snapshot.json')).sort().at(-1)!
  expect(JSON.parse(readFileSync(join(MIGRATIONS, 'meta', latest), 'utf8')).tables).toEqual(declared.tables)
}, 30_000)

it('gives every required column that a migration adds a default, since the table may have rows', () => {
  const files = readdirSync(MIGRATIONS).filter(name => name.endsWith('.sql'))
  // The m flag lets ^ match at every line, and a statement is seen only if it stands on one line.
  // Without a hit, match returns null, hence the empty list.
  const added = files.flatMap(name => readFileSync(join(MIGRATIONS, name), 'utf8').match(/^ALTER TABLE .* ADD .* NOT NULL.*/gm) ?? [])
  expect(added.filter(column => !column.includes(' DEFAULT '))).toEqual([])
})

/** Writes the migrations of an invented later version next to the file: the current ones and one more. */
function migrationsWith(statements: string[], file: string) {
  // Lies in the folder of the test's database, so it is deleted together with it.
  const folder = join(dirname(file), 'migrations')
  cpSync(MIGRATIONS, folder, { recursive: true })
  writeFileSync(join(folder, 'later.sql'), statements.join(';--> statement-breakpoint\n'))

  const journalFile = join(folder, 'meta/_journal.json')
  const journal = JSON.parse(readFileSync(journalFile, 'utf8'))
  const last = journal.entries.at(-1)
  // The migrator runs an entry only if its time is later than that of the last migration in the
  // file, so one more ms is enough. The tag is the name of the SQL file.
  journal.entries.push({ ...last, idx: last.idx + 1, when: last.when + 1, tag: 'later' })
  writeFileSync(journalFile, JSON.stringify(journal))
  return folder
}

it('updates an existing file to the tables of a later version, once, and keeps all its rows', () => {
  const file = newFile()
  const today = openDatabase(file)
  today.insert(people).values({ uid: 7, userName: 'early' }).run()
  today.insert(logins).values({ uid: 7, fingerprint: 'kept', until: 1 }).run()
  // Reads the statement that created the table, so that the rebuilt table gets the same columns,
  // including the autoincrement on which the last check relies.
  const [[creation]] = today.values<[string]>(sql`select sql from sqlite_schema where name = 'people'`)
  today.$client.close()

  // SQLite can change a column only by building its table again
  const later = migrationsWith([
    creation.replace('people', 'rebuilt'),
    'insert into rebuilt select * from people',
    'drop table people',
    'alter table rebuilt rename to people',
    `alter table people add motto text not null default 'new'`,
  ], file)
  openDatabase(file, later).$client.close()

  // The second opening must not run the migration again. It would fail, because people now has one
  // column more than the table into which its rows are copied.
  const tomorrow = openDatabase(file, later)
  expect(tomorrow.select({ name: people.userName, motto: sql`motto` }).from(people).all()).toEqual([{ name: 'early', motto: 'new' }])
  // Logins refer to people. This row survives the dropped table only because openFile turns
  // foreign keys off while it migrates.
  expect(tomorrow.select().from(logins).all()).toMatchObject([{ uid: 7, fingerprint: 'kept' }])
  // Copying uid 7 into the rebuilt table sets its counter to 7. openFile lifts it to FIRST_ID
  // again; otherwise the next person would get 8.
  expect(tomorrow.insert(people).values({ userName: 'late' }).returning().get().uid).toBeGreaterThan(FIRST_ID)
  tomorrow.$client.close()
})

// The page limit cannot fall below the present size of the file, so it stops all growth, and the
// blob of 1,000,000 bytes no longer fits. SQLite then ends the transaction itself, which tests
// that connect skips the ROLLBACK that would hide the reason.
it.each([
  ['lacks a default value', [`alter table people add motto text not null`], 'NOT NULL'],
  ['fills the disk', ['create table files (content)', 'pragma max_page_count = 1', 'insert into files values (zeroblob(1000000))'], 'disk is full'],
])('keeps the file and names the reason when a migration %s', (_, statements, reason) => {
  const file = newFile()
  const today = openDatabase(file)
  today.insert(people).values({ uid: 7, userName: 'early' }).run()
  today.$client.close()

  const folder = dirname(file)
  // Listed after closing and before the migrations are copied, so that the later comparison shows
  // any file that the failed opening leaves behind or renames.
  const files = readdirSync(folder)
  const later = migrationsWith(statements, file)
  expect(() => openDatabase(file, later)).toThrow(reason)
  expect(readdirSync(folder)).toEqual(['migrations', ...files])
  const again = openDatabase(file)
  expect(again.select({ name: people.userName }).from(people).all()).toEqual([{ name: 'early' }])
  again.$client.close()
})

// Declared samples stay in a map for the whole module, so databases that later tests open in this
// file would get them too.
it('adds the samples to a file once, and later the new samples that fit the file', () => {
  const file = newFile()
  samples('of today', db => db.insert(people).values([{ userName: 'stays' }, { userName: 'leaves' }]).run())
  const today = openDatabase(file)
  // The name of the samples is recorded in the file, so the next opening does not bring this
  // person back.
  today.delete(people).where(eq(people.userName, 'leaves')).run()
  today.$client.close()

  const told = vi.spyOn(console, 'error').mockReturnValue()
  // The second insert repeats a user name that the file already has. The first one must then
  // disappear too, since both run in one transaction; the empty list of letters below proves it.
  samples('that clash', (db) => {
    db.insert(letters).values({ kind: 'half', content: '' }).run()
    db.insert(people).values({ userName: 'stays' }).run()
  })
  samples('of tomorrow', db => db.insert(people).values({ userName: 'comes' }).run())
  const tomorrow = openDatabase(file)
  expect(tomorrow.select().from(people).all().map(({ userName }) => userName)).toEqual(['stays', 'comes'])
  expect(tomorrow.select().from(letters).all()).toEqual([])
  expect(told).toHaveBeenCalledExactlyOnceWith(expect.stringContaining('that clash'), expect.anything())
  told.mockClear() // the logged error keeps the database open, which Windows then can't delete
  tomorrow.$client.close()
})
