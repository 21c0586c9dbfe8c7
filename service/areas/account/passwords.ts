import { randomBytes, randomInt, scryptSync, timingSafeEqual } from 'node:crypto'

/** The form in which a password is kept: salt and scrypt key. */
export function hashPassword(password: string): string {
  const salt = randomBytes(16).toString('hex')
  return `${salt}:${scryptSync(password, salt, 32).toString('hex')}`
}

export function isPassword(password: string, hash: string | null): boolean {
  const [salt, key] = hash?.split(':') ?? []
  return !!key && timingSafeEqual(scryptSync(password, salt, 32), Buffer.from(key, 'hex'))
}

const LETTERS = 'abcdefghjkmnpqrstuvwxyz'
const DIGITS = '23456789'

/** Holds what every password needs, and nothing that is misread in a screenshot. */
export const newPassword = () =>
  [LETTERS.toUpperCase(), LETTERS, DIGITS, ...Array<string>(5).fill(LETTERS + DIGITS)]
    .map(from => from[randomInt(from.length)]).join('')
