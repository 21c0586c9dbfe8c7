import { and, eq, gt, lte } from 'drizzle-orm'
import type { Db } from '../../database/connection'
import type { Call } from '../../http/answer'
import { DAY, HOUR, MINUTE } from '../../time'
import { failedLogins } from './tables'

type Counter = Pick<typeof failedLogins.$inferSelect, 'by' | 'name'>

/**
 * Number of failures in a row after which tries are limited. A device can change its
 * id to get new tries, so failures are counted by account too.
 */
export const FAILURES = { device: 3, account: 10, guesser: 20, owner: 10, payment: 5, code: 10, sms: 15 }

/** Time in ms for which failures are remembered. It is longer for codes by SMS, since six digits are easy to guess. */
const countFor = ({ by }: Counter) => by === 'sms' ? DAY : HOUR / 2

const LONGEST_NAME = 100

export const counter = (by: Counter['by'], name: string): Counter => ({ by, name: name.slice(0, LONGEST_NAME) })
const rowOf = ({ by, name }: Counter) => and(eq(failedLogins.by, by), eq(failedLogins.name, name))

const runningRow = (counted: Counter, db: Db) =>
  db.select().from(failedLogins).where(and(rowOf(counted), gt(failedLogins.until, Date.now()))).get()

const failuresOf = (counted: Counter, db: Db) => runningRow(counted, db)?.count ?? 0

export const hasFailedOften = (counted: Counter, db: Db) => failuresOf(counted, db) >= FAILURES[counted.by]

/** After too many failures, one try a minute is allowed. This slows a guesser down without locking the owner out. */
export const mustPause = (counted: Counter, db: Db) =>
  hasFailedOften(counted, db) && runningRow(counted, db)!.until > Date.now() + countFor(counted) - MINUTE

export function setFailures(counted: Counter, count: number, call: Call) {
  const failures = { count, until: Date.now() + countFor(counted) }
  call.evenIfRefused(() => {
    call.db.delete(failedLogins).where(lte(failedLogins.until, Date.now())).run()
    call.db.insert(failedLogins).values({ ...counted, ...failures })
      .onConflictDoUpdate({ target: [failedLogins.by, failedLogins.name], set: failures }).run()
  })
}

export const countFailure = (counted: Counter, call: Call) => setFailures(counted, failuresOf(counted, call.db) + 1, call)

export const forgetFailures = (counted: Counter, db: Db) => db.delete(failedLogins).where(rowOf(counted)).run()
