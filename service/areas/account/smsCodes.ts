import { randomInt } from 'node:crypto'
import { eq } from 'drizzle-orm'
import type { Db } from '../../database/connection'
import type { Call } from '../../http/answer'
import { refuse } from '../../http/answer'
import { smsCodes } from './tables'

const LASTS = 5 * 60_000
const TRIES = 5

/** No text message leaves the house: the code stands in the service's log. */
export function sendCode(phone: string, db: Db) {
  if (!/^1\d{10}$/.test(phone)) refuse('PHONE_ERROR', '请输入正确的手机号')

  const sent = { code: String(randomInt(1_000_000)).padStart(6, '0'), until: Date.now() + LASTS, tries: TRIES }
  db.insert(smsCodes).values({ phone, ...sent }).onConflictDoUpdate({ target: smsCodes.phone, set: sent }).run()
  console.log(`SMS to ${phone}: 您的验证码是${sent.code}，5分钟内有效。`)
}

/** A code serves once, and bears a few wrong tries. */
export function checkCode(phone: string, code: string, call: Call) {
  const { db } = call
  const toPhone = eq(smsCodes.phone, phone)
  const sent = db.select().from(smsCodes).where(toPhone).get()
  if (!sent || sent.until < Date.now() || sent.tries === 0) refuse('CODE_ERROR', '验证码已失效，请重新获取')

  if (sent.code !== String(code)) {
    call.evenIfRefused(() => db.update(smsCodes).set({ tries: sent.tries - 1 }).where(toPhone).run())
    refuse('CODE_ERROR', '验证码错误')
  }
  db.delete(smsCodes).where(toPhone).run()
}
