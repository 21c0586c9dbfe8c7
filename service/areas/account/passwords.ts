import type { BinaryLike } from 'node:crypto'
import { randomBytes, randomInt, scrypt, scryptSync, timingSafeEqual } from 'node:crypto'
import { promisify } from 'node:util'
import { refuse } from '../../http/refusal'
import { openTurns } from '../../queue'

const KEY_LENGTH = 32

const newSalt = () => randomBytes(16).toString('hex')

/** The text that is stored for a password: salt and scrypt key. */
const keptForm = (salt: string, key: Buffer) => `${salt}:${key.toString('hex')}`

/** Only for sample people, because it blocks the service while it runs. */
export function hashAtOnce(password: string): string {
  const salt = newSalt()
  return keptForm(salt, scryptSync(password, salt, KEY_LENGTH))
}

/** At most two hashes are computed at a time, since reading files needs the same few threads. */
const inTurn = openTurns(2)
const derive = promisify<BinaryLike, BinaryLike, number, Buffer>(scrypt)

export const hashPassword = async (password: string, salt = newSalt()): Promise<string> =>
  keptForm(salt, await inTurn(() => derive(password, salt, KEY_LENGTH)))

/** Hash of a typed password with the person's salt. It equals the stored text if the password is right. */
export const hashTyped = (password: string, person: { password: string | null } | undefined) =>
  hashPassword(password, person?.password?.split(':')[0])

export const isSamePassword = (typed: string, kept: string | null) =>
  typed.length === kept?.length && timingSafeEqual(Buffer.from(typed), Buffer.from(kept))

const LETTERS = 'abcdefghjkmnpqrstuvwxyz'
const DIGITS = '23456789'

/** A random password with all required kinds of characters, and without those that are easily misread in a screenshot. */
export const newPassword = () =>
  [LETTERS.toUpperCase(), LETTERS, DIGITS, ...Array<string>(5).fill(LETTERS + DIGITS)]
    .map(from => from[randomInt(from.length)]).join('')

/** Hash of a password that a user has chosen. Weak passwords are refused. */
export function hashNew({ password }: { password: string }): Promise<string> {
  const isStrong = [/^[A-Za-z\d]{8,20}$/, /[A-Z]/, /[a-z]/, /\d/].every(rule => rule.test(password))
  return isStrong ? hashPassword(password) : refuse('PASSWORD_ERROR', '密码必须为由数字、大小写字母组成的8-20位字符')
}
