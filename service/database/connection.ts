import Sqlite from 'better-sqlite3'
import { drizzle } from 'drizzle-orm/better-sqlite3'

/**
 * The driver ends the process at a value that it does not expect, and takes every number for a fraction,
 * which would make "5.0" of a 5 in a text column.
 */
function bindable(value: unknown) {
  if (typeof value === 'boolean' || Number.isSafeInteger(value)) return BigInt(value as boolean | number)
  if (typeof value === 'number' || typeof value === 'string' || value instanceof Buffer) return value
  if (value === undefined || value === null) return null
  throw new TypeError('A list or a record stands where a query takes one value')
}

export function connect(file: string) {
  const client = new Sqlite(file, { timeout: 5000 })
  const prepare = client.prepare.bind(client)
  client.prepare = ((source: string) => {
    const statement = prepare(source)
    for (const name of ['run', 'get', 'all'] as const) {
      const execute = statement[name].bind(statement)
      Object.assign(statement, { [name]: (...values: unknown[]) => execute(values.map(bindable)) })
    }
    return statement
  }) as typeof client.prepare
  return drizzle(client)
}

/** Its queries are synchronous, and run by their last word: `.get()`, `.all()` or `.run()`. */
export type Db = ReturnType<typeof connect>
