import type sqlite3InitModule from '@sqlite.org/sqlite-wasm'
import { expect, it, vi } from 'vitest'
import { engine } from './database.worker'

// uses the real engine, with an ordinary file in place of the phone's private one
vi.mock('@sqlite.org/sqlite-wasm', async (original) => {
  const { default: init } = await original<{ default: typeof sqlite3InitModule }>()
  const sqlite3 = await init()
  class OpfsSAHPoolDb extends sqlite3.oo1.DB {
    constructor() {
      super('/phone.db', 'c')
    }
  }
  const pool = { OpfsSAHPoolDb, pauseVfs() {}, unpauseVfs() {}, reserveMinimumCapacity() {} }
  return { default: () => ({ ...sqlite3, installOpfsSAHPoolVfs: () => pool }) }
})

const add = (id: number) => engine.execute([{ sql: 'INSERT INTO notes VALUES (?)', bind: [id] }])
const notes = () => engine.select({ sql: 'SELECT id FROM notes', bind: [] })

it('stores rows in memory while another tab uses the file, and adds them to the file later', async () => {
  vi.spyOn(console, 'debug').mockReturnValue()
  let isFree = true
  vi.stubGlobal('navigator', { locks: { request: async (_: string, __: object, use: (lock: boolean) => void) => use(isFree) } })
  engine.define(['CREATE TABLE IF NOT EXISTS notes (id INT)'])
  await add(1)
  await engine.close()

  isFree = false
  expect(await add(2)).toBe(true)
  expect(await notes()).toEqual([{ id: 2 }])

  isFree = true
  expect(await notes()).toEqual([{ id: 1 }, { id: 2 }])
})
