import { beforeEach, expect, it, vi } from 'vitest'
import { database } from './database'
import { engine } from './database.worker'

const started = vi.fn()
/** Whether the worker's file cannot be loaded. */
let isOffline: boolean

/** Runs the worker's code on this thread, because jsdom has no workers. */
class SameThreadWorker {
  onmessage?: (event: { data: unknown }) => void
  onerror?: () => void
  turn = Promise.resolve()
  terminate = () => {}

  constructor() {
    started()
    if (isOffline) setTimeout(() => this.onerror?.())
  }

  postMessage({ call, argument }: { call: keyof typeof engine, argument: never }) {
    if (isOffline) return
    this.turn = this.turn.then(async () => this.onmessage?.({ data: await engine[call](argument) }))
  }
}

beforeEach(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  vi.spyOn(console, 'error').mockImplementation(() => {})
  vi.spyOn(console, 'debug').mockImplementation(() => {})
  vi.stubGlobal('Worker', SameThreadWorker)
  vi.stubGlobal('PerformanceObserver', class { constructor(public painted: () => void) {} observe = () => this.painted() })
  isOffline = false
})

const run = (sql: string) => database.execute([{ sql, bind: [] }])
const rows = (sql: string) => database.select({ sql, bind: [] })

it('returns failures as results, and works as soon as the engine can be loaded', async () => {
  expect(await database.close()).toBe(false)
  expect(started).not.toHaveBeenCalled()

  isOffline = true
  expect(await Promise.all([run('SELECT 1'), rows('SELECT 1'), database.close()])).toEqual([false, [], false])
  isOffline = false
  expect(await rows('SELECT 1 AS one')).toEqual([{ one: 1 }])
  expect(await rows('SELECT * FROM nowhere')).toEqual([])
})

it('undoes the whole batch when one of its statements fails', async () => {
  await run('CREATE TABLE notes (id INT PRIMARY KEY)')
  const ids = [1, 2, 1]
  expect(await database.execute(ids.map(id => ({ sql: 'INSERT INTO notes VALUES (?)', bind: [id] })))).toBe(false)
  expect(await rows('SELECT * FROM notes')).toEqual([])
})
