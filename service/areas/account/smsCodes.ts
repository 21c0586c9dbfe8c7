import { randomInt } from 'node:crypto'
import { and, eq, gt } from 'drizzle-orm'
import type { PhoneProof } from '@/api/user'
import type { Db } from '../../database/connection'
import type { Call } from '../../http/answer'
import { refuse } from '../../http/answer'
import { MINUTE } from '../../time'
import { counter, countFailure, forgetFailures, hasFailedOften } from './failures'
import { smsCodes } from './tables'

type Purpose = typeof smsCodes.$inferSelect['purpose']

const LASTS = 5 * MINUTE
const TRIES = 5
/** Number of codes that can be requested in a row. Without this limit, new codes would give endless tries. */
const IN_A_ROW = 5

export const checkPhone = (phone: string) => /^1\d{10}$/.test(phone) || refuse('PHONE_ERROR', '请输入正确的手机号')

/** Writes the message to the service's log, since no real SMS is sent. */
export const sendSms = (phone: string, text: string) => console.log(`SMS to ${phone}: ${text}`)

const codeFor = (phone: string, purpose: Purpose) => and(eq(smsCodes.phone, phone), eq(smsCodes.purpose, purpose))

const runningCode = (phone: string, purpose: Purpose, db: Db) =>
  db.select().from(smsCodes).where(and(codeFor(phone, purpose), gt(smsCodes.until, Date.now()))).get()

export function sendCode(phone: string, purpose: Purpose, db: Db) {
  checkPhone(phone)
  const sent = (runningCode(phone, purpose, db)?.sent ?? 0) + 1
  if (sent > IN_A_ROW) refuse('SMS_ERROR', '获取过于频繁，请5分钟后再试')

  const set = { code: String(randomInt(1_000_000)).padStart(6, '0'), until: Date.now() + LASTS, tries: TRIES, sent }
  db.insert(smsCodes).values({ phone, purpose, ...set }).onConflictDoUpdate({ target: [smsCodes.phone, smsCodes.purpose], set }).run()
  sendSms(phone, `您的验证码是${set.code}，5分钟内有效。`)
}

/**
 * Refuses a wrong or expired code. A right code can be used once; it stays valid when the request is refused later. After many
 * wrong guesses for a phone, each code allows one try only, so that the phone's owner is never locked out.
 */
export function checkCode({ phone, smsVerifCode }: PhoneProof, purpose: Purpose, call: Call) {
  const { db } = call
  const guesses = counter('sms', `${purpose} ${phone}`)
  const sent = runningCode(phone, purpose, db)
  if (!sent?.tries) refuse('CODE_ERROR', '验证码已失效，请重新获取')

  if (sent.code !== String(smsVerifCode)) {
    const tries = hasFailedOften(guesses, db) ? 0 : sent.tries - 1
    call.evenIfRefused(() => db.update(smsCodes).set({ tries }).where(codeFor(phone, purpose)).run())
    countFailure(guesses, call)
    refuse('CODE_ERROR', '验证码错误')
  }
  db.delete(smsCodes).where(codeFor(phone, purpose)).run()
  forgetFailures(guesses, db)
}
