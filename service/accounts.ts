import { createHash, randomBytes, randomInt, scryptSync, timingSafeEqual } from 'node:crypto'
import type { LoginRecord } from '@/api/user'
import { DAY } from './time'
import type { Person, State } from './state'

const LOGIN_LASTS = 30 * DAY

/** The form in which a password is kept: salt and scrypt key. */
export function hashPassword(password: string): string {
  const salt = randomBytes(16).toString('hex')
  return `${salt}:${scryptSync(password, salt, 32).toString('hex')}`
}

export function isPassword(password: string, hash = ''): boolean {
  const [salt, key] = hash.split(':')
  return !!key && timingSafeEqual(scryptSync(password, salt, 32), Buffer.from(key, 'hex'))
}

const LETTERS = 'abcdefghjkmnpqrstuvwxyz'
const DIGITS = '23456789'

/** Holds what every password needs, and nothing that is misread in a screenshot. */
export const newPassword = () =>
  [LETTERS.toUpperCase(), LETTERS, DIGITS, ...Array<string>(5).fill(LETTERS + DIGITS)]
    .map(from => from[randomInt(from.length)]).join('')

/** The state keeps no token that could be used, only its fingerprint. */
const fingerprint = (token: string) => createHash('sha256').update(token).digest('hex')

/** Every way to log in ends here. */
export function logIn({ uid, userName, oldUserId, isStudent, phone }: Person, state: State): LoginRecord {
  const token = randomBytes(24).toString('hex')
  const running = Object.entries(state.logins).filter(([, login]) => login.until > Date.now())
  state.logins = { ...Object.fromEntries(running), [fingerprint(token)]: { uid, until: Date.now() + LOGIN_LASTS } }
  return { userId: uid, userName, token, oldUserId, isStudent, bindPhoneState: phone ? 2 : 1 }
}

export function ownerOf(token: string, state: State): Person | undefined {
  const login = state.logins[fingerprint(token)]
  return login && login.until > Date.now() ? state.people.find(({ uid }) => uid === login.uid) : undefined
}

export function logOut(token: string, state: State) {
  delete state.logins[fingerprint(token)]
}
