import type { BinaryLike } from 'node:crypto'
import { randomBytes, randomInt, scrypt, scryptSync, timingSafeEqual } from 'node:crypto'
import { promisify } from 'node:util'
import { refuse } from '../../http/refusal'
import { openTurns } from '../../queue'

const KEY_LENGTH = 32

const newSalt = () => randomBytes(16).toString('hex')

/** The form in which a password is kept: salt and scrypt key. */
const keptForm = (salt: string, key: Buffer) => `${salt}:${key.toString('hex')}`

/** For sample people: it keeps everybody waiting. */
export function hashAtOnce(password: string): string {
  const salt = newSalt()
  return keptForm(salt, scryptSync(password, salt, KEY_LENGTH))
}

/** Files are read on the same few threads, so hashes leave some of them free. */
const inTurn = openTurns(2)
const derive = promisify<BinaryLike, BinaryLike, number, Buffer>(scrypt)

export const hashPassword = async (password: string, salt = newSalt()): Promise<string> =>
  keptForm(salt, await inTurn(() => derive(password, salt, KEY_LENGTH)))

/** What somebody has typed, in the form in which it is kept if it is the right password. */
export const hashTyped = (password: string, person: { password: string | null } | undefined) =>
  hashPassword(password, person?.password?.split(':')[0])

export const isSamePassword = (typed: string, kept: string | null) =>
  typed.length === kept?.length && timingSafeEqual(Buffer.from(typed), Buffer.from(kept))

const LETTERS = 'abcdefghjkmnpqrstuvwxyz'
const DIGITS = '23456789'

/** Holds what every password needs, and nothing that is misread in a screenshot. */
export const newPassword = () =>
  [LETTERS.toUpperCase(), LETTERS, DIGITS, ...Array<string>(5).fill(LETTERS + DIGITS)]
    .map(from => from[randomInt(from.length)]).join('')

/** The hash of a password that somebody has chosen. */
export function hashNew({ password }: { password: string }): Promise<string> {
  const isStrong = [/^[A-Za-z\d]{8,20}$/, /[A-Z]/, /[a-z]/, /\d/].every(rule => rule.test(password))
  return isStrong ? hashPassword(password) : refuse('PASSWORD_ERROR', '密码必须为由数字、大小写字母组成的8-20位字符')
}
