/*
 * Logs a phone in by its carrier id and creates the account on first use. The proof is checked
 * before the database is touched; then the person is found by carrierId or registered with an
 * invented number, and logIn issues the token.
 */
import { randomInt } from 'node:crypto'
import { eq } from 'drizzle-orm'
import { User } from '@/api'
import type { Db } from '../../database/connection'
import { answer, refuse } from '../../http/answer'
import { settings } from '../../settings'
import { logIn } from './logins'
import { personCalled } from './people'
import { register } from './registration'
import { people } from './tables'

/** Makes up a phone number that nobody has, since no carrier can tell the real one. */
function freeNumber(db: Db): string {
  // The upper bound is exclusive, so exactly eight digits follow the 199, from 19910000000 to
  // 19999999999.
  const phone = `199${randomInt(10_000_000, 100_000_000)}`
  return personCalled(phone, db) ? freeNumber(db) : phone
}

answer(User.LOGIN_BY_PHONE, ({ uniAppId, openid, accessToken }, { db }) => {
  // An empty openid has to fail here, since otherwise a token that merely starts with a dot would
  // match.
  const isProven = uniAppId === settings.uniKey && openid && accessToken.startsWith(`${openid}.`)
  if (!isProven) refuse('CODE_ERROR', '本机号码校验失败')

  const person = db.select().from(people).where(eq(people.carrierId, openid)).get()
    ?? register({ carrierId: openid, phone: freeNumber(db) }, db)
  return { uid: person.uid, userName: person.userName, token: logIn(person, db).token }
})
