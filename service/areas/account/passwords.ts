import { randomBytes, randomInt, scryptSync, timingSafeEqual } from 'node:crypto'
import { refuse } from '../../http/refusal'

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

/** The hash of a password that somebody has chosen. */
export function hashChosen(password: string): string {
  const isStrong = [/^[A-Za-z\d]{8,20}$/, /[A-Z]/, /[a-z]/, /\d/].every(rule => rule.test(password))
  return isStrong ? hashPassword(password) : refuse('PASSWORD_ERROR', '密码必须为由数字、大小写字母组成的8-20位字符')
}
