import type { Statement } from './database.worker'
import { log } from './log'

export type { Statement }

/** A hidden window paints nothing. */
const PAINTS_AT_MOST = 3000

let tables: string[] = []
let worker: Promise<Worker> | undefined
let waiting: ((answer?: unknown) => void)[] = []

const firstPaint = () => new Promise<void>((resolve) => {
  new PerformanceObserver(() => resolve()).observe({ type: 'paint', buffered: true })
  setTimeout(resolve, PAINTS_AT_MOST)
})

/** The engine weighs more than the app's first screen, which goes first. */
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
 * The phone's database. It opens with the first call that finds it closed, works in the order of
 * the calls and never fails with an error. While its file cannot be had it lives in memory, and
 * moves into the file with the first call that gets it.
 */
export const database = {
  /** Before the first call: the statements that make its tables where they are missing, at every opening. */
  define(statements: string[]) {
    tables = statements
  },

  /** False when the engine cannot be had. */
  open: async () => await ask<boolean>('open') ?? false,

  /** All statements or none of them. */
  execute: async (statements: Statement[]) => await ask<boolean>('execute', statements) ?? false,

  /** A failed query has no rows. */
  select: async <Row>(statement: Statement) => await ask<Row[]>('select', statement) ?? [],

  /** False when it was not open. */
  close: async () => !!worker && (await ask<boolean>('close') ?? false),
}
