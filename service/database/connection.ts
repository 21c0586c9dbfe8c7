import Sqlite from 'better-sqlite3'
import { drizzle } from 'drizzle-orm/better-sqlite3'

/**
 * Converts a value for the driver, which ends the process at an unexpected type and treats
 * every number as a fraction: a 5 in a text column would become "5.0".
 */
function bindable(value: unknown) {
  if (typeof value === 'boolean' || Number.isSafeInteger(value)) return BigInt(value as boolean | number)
  if (typeof value === 'number' || typeof value === 'string' || value instanceof Buffer) return value
  if (value === undefined || value === null) return null
  throw new TypeError('A list or a record stands where a query takes one value')
}

export function connect(file: string) {
  const client = new Sqlite(file, { timeout: 5000 })
  const exec = client.exec.bind(client)
  const prepare = client.prepare.bind(client)

  function possible(source: string) {
    // a full disk ends the transaction by itself, and the ROLLBACK that follows would fail and hide the reason
    if (source === 'ROLLBACK' && !client.inTransaction) return 'select 1'
    // SQLite waits for another program only if a transaction begins with the right to write
    return source.replace(/^BEGIN( DEFERRED)?$/, 'BEGIN IMMEDIATE')
  }

  client.exec = source => exec(possible(source))
  client.prepare = ((source: string) => {
    const statement = prepare(possible(source))
    const isWrite = /^(insert|update|delete) /.test(source)
    for (const name of ['run', 'get', 'all'] as const) {
      const execute = statement[name].bind(statement)
      Object.assign(statement, { [name]: (...values: unknown[]) => {
        const work = () => execute(values.map(bindable))
        // the driver never closes a write that has waited in vain, and could then save nothing more; so the beginning of a transaction waits
        return isWrite && !client.inTransaction ? client.transaction(work).immediate() : work()
      } })
    }
    return statement
  }) as typeof client.prepare
  return drizzle(client)
}

/** Queries are synchronous. They run only when they end with `.get()`, `.all()` or `.run()`. */
export type Db = ReturnType<typeof connect>
