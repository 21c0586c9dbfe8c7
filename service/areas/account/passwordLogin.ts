import { and, eq, gt, lte } from 'drizzle-orm'
import type { PasswordLogin } from '@/api/user'
import type { Db } from '../../database/connection'
import type { Call } from '../../http/answer'
import { refuse } from '../../http/answer'
import { checkCaptcha } from './captcha'
import { isPassword } from './passwords'
import { personCalled } from './people'
import type { Person } from './tables'
import { failedLogins } from './tables'

type Counter = Pick<typeof failedLogins.$inferSelect, 'by' | 'name'>

/** So many wrong passwords in a row, and the next login needs a captcha. A device may call itself anything; an account can't. */
const FAILURES = { device: 3, account: 10 }
const FAILURES_COUNT_FOR = 30 * 60_000
const LONGEST_NAME = 100

const counter = (by: Counter['by'], name: string): Counter => ({ by, name: name.slice(0, LONGEST_NAME) })
const rowOf = ({ by, name }: Counter) => and(eq(failedLogins.by, by), eq(failedLogins.name, name))

const failuresOf = (counted: Counter, db: Db) =>
  db.select().from(failedLogins).where(and(rowOf(counted), gt(failedLogins.until, Date.now()))).get()?.count ?? 0

const hasFailedOften = (counted: Counter, db: Db) => failuresOf(counted, db) >= FAILURES[counted.by]

function setFailures(counted: Counter, count: number, call: Call) {
  const failures = { count, until: Date.now() + FAILURES_COUNT_FOR }
  call.evenIfRefused(() => {
    call.db.delete(failedLogins).where(lte(failedLogins.until, Date.now())).run()
    call.db.insert(failedLogins).values({ ...counted, ...failures })
      .onConflictDoUpdate({ target: [failedLogins.by, failedLogins.name], set: failures }).run()
  })
}

export const needsCaptcha = ({ deviceId, db }: Call) => hasFailedOften(counter('device', deviceId), db)

/** Whose name and password these are. */
export function checkPassword({ username, password, openCaptcha, ...captcha }: PasswordLogin, call: Call): Person {
  const { db } = call
  const person = personCalled(username, db)
  const device = counter('device', call.deviceId)
  const account = counter('account', person?.userName ?? username)

  const isGuessedAt = hasFailedOften(account, db)
  if (isGuessedAt) setFailures(device, FAILURES.device, call) // so that its form shows the captcha from now on
  if (isGuessedAt || (openCaptcha && needsCaptcha(call))) checkCaptcha(captcha, call)

  if (!person || !isPassword(password, person.password)) {
    for (const counted of [device, account]) setFailures(counted, failuresOf(counted, db) + 1, call)
    refuse('LOGIN_ERROR', '账号或密码错误')
  }
  for (const counted of [device, account]) db.delete(failedLogins).where(rowOf(counted)).run()
  return person
}
