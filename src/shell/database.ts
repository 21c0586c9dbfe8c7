import type { Statement } from './database.worker'
import { log } from './log'

export type { Statement }

/** Longest time in ms to wait for the first paint. A hidden window never paints. */
const PAINTS_AT_MOST = 3000

let tables: string[] = []
let worker: Promise<Worker> | undefined
let waiting: ((answer?: unknown) => void)[] = []

const firstPaint = () => new Promise<void>((resolve) => {
  new PerformanceObserver(() => resolve()).observe({ type: 'paint', buffered: true })
  setTimeout(resolve, PAINTS_AT_MOST)
})

/** Starts the worker after the first paint, because the database engine is larger than the app's first screen. */
async function startWorker(): Promise<Worker> {
  await firstPaint()
  const started = new Worker(new URL('./database.worker.ts', import.meta.url), { type: 'module' })
  started.onmessage = ({ data }) => waiting.shift()?.(data)
  started.onerror = () => { // the next call tries again
    log.error('打开数据库失败')
    const calls = waiting
    waiting = []
    worker = undefined
    started.terminate()
    calls.forEach(answer => answer())
  }
  started.postMessage({ call: 'define', argument: tables })
  waiting.push(() => {})
  return started
}

async function ask<Answer>(call: 'open' | 'execute' | 'select' | 'close', argument?: unknown): Promise<Answer | undefined> {
  const started = await (worker ??= startWorker())
  started.postMessage({ call, argument })
  return new Promise(resolve => waiting.push(resolve as (answer?: unknown) => void))
}

/**
 * The phone's database. Each call opens it if necessary, calls run in their order, and no call throws.
 * While the database file is not available, the data is in memory. The first call that gets the
 * file moves the data there.
 */
export const database = {
  /** Call this first. The statements run at every opening, and create the tables that are missing. */
  define(statements: string[]) {
    tables = statements
  },

  /** Returns false when the engine cannot be loaded. */
  open: async () => await ask<boolean>('open') ?? false,

  /** Runs all statements, or none if one fails. */
  execute: async (statements: Statement[]) => await ask<boolean>('execute', statements) ?? false,

  /** Returns no rows when the query fails. */
  select: async <Row>(statement: Statement) => await ask<Row[]>('select', statement) ?? [],

  /** Returns false when the database was not open. */
  close: async () => !!worker && (await ask<boolean>('close') ?? false),
}
