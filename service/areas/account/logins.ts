/*
 * Issues, resolves and ends logins. logIn gives the caller a random token but stores only its
 * fingerprint, so ownerOf and logOut hash the token they receive to find the row. One user can
 * have several logins at once, and logOut ends just one of them.
 */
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
  // Clears only this user's expired rows; logins still running on other devices stay.
  db.delete(logins).where(and(eq(logins.uid, uid), lte(logins.until, Date.now()))).run()
  db.insert(logins).values({ fingerprint: fingerprint(token), uid, until: Date.now() + LOGIN_LASTS }).run()
  return { userId: uid, userName, token, oldUserId, isStudent, bindPhoneState: phone ? 2 : 1 }
}

/** Finds the user of a login. A login ends 30 days after its last use; its end is moved at most once a day. */
export function ownerOf(token: string, db: Db): Person | undefined {
  const now = Date.now()
  const isThis = eq(logins.fingerprint, fingerprint(token))
  const found = db.select().from(logins).innerJoin(people, eq(people.uid, logins.uid)).where(and(isThis, gt(logins.until, now))).get()
  // A login made on day 0 ends on day 30. Use after half a day writes nothing, while use on day 2
  // moves the end to day 32.
  if (found && found.logins.until < now + LOGIN_LASTS - DAY) db.update(logins).set({ until: now + LOGIN_LASTS }).where(isThis).run()
  return found?.people
}

export function logOut(token: string, db: Db) {
  db.delete(logins).where(eq(logins.fingerprint, fingerprint(token))).run()
}
