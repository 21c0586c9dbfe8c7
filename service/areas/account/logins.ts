import { createHash, randomBytes } from 'node:crypto'
import { and, eq, gt, lte } from 'drizzle-orm'
import type { LoginRecord } from '@/api/user'
import { withoutNulls } from '../../database/columns'
import type { Db } from '../../database/connection'
import { DAY } from '../../time'
import type { Person } from './tables'
import { logins, people } from './tables'

const LOGIN_LASTS = 30 * DAY

export const newToken = () => randomBytes(24).toString('hex')

export const fingerprint = (token: string) => createHash('sha256').update(token).digest('hex')

/** All ways to log in call this function. */
export function logIn(person: Person, db: Db): LoginRecord {
  const { uid, userName, oldUserId, isStudent, phone } = withoutNulls(person)
  const token = newToken()
  db.delete(logins).where(and(eq(logins.uid, uid), lte(logins.until, Date.now()))).run()
  db.insert(logins).values({ fingerprint: fingerprint(token), uid, until: Date.now() + LOGIN_LASTS }).run()
  return { userId: uid, userName, token, oldUserId, isStudent, bindPhoneState: phone ? 2 : 1 }
}

export const ownerOf = (token: string, db: Db): Person | undefined => db.select().from(logins)
  .innerJoin(people, eq(people.uid, logins.uid))
  .where(and(eq(logins.fingerprint, fingerprint(token)), gt(logins.until, Date.now())))
  .get()?.people

export function logOut(token: string, db: Db) {
  db.delete(logins).where(eq(logins.fingerprint, fingerprint(token))).run()
}
