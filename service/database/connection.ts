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

  /** A full disk ends the transaction by itself. The ROLLBACK that follows would fail and hide the reason, so a harmless query replaces it. */
  const possible = (source: string) => source === 'ROLLBACK' && !client.inTransaction ? 'select 1' : source

  client.exec = source => exec(possible(source))
  client.prepare = ((source: string) => {
    const statement = prepare(possible(source))
    for (const name of ['run', 'get', 'all'] as const) {
      const execute = statement[name].bind(statement)
      Object.assign(statement, { [name]: (...values: unknown[]) => execute(values.map(bindable)) })
    }
    return statement
  }) as typeof client.prepare
  return drizzle(client)
}

/** Queries are synchronous. They run only when they end with `.get()`, `.all()` or `.run()`. */
export type Db = ReturnType<typeof connect>
