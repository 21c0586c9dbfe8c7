import { randomInt } from 'node:crypto'
import { refuse } from './answer'
import type { State } from './state'

const LASTS = 5 * 60_000
const TRIES = 5

/** No text message leaves the house: the code stands in the service's log. */
export function sendCode(phone: string, state: State) {
  if (!/^1\d{10}$/.test(phone)) refuse('PHONE_ERROR', '请输入正确的手机号')

  const code = String(randomInt(1_000_000)).padStart(6, '0')
  state.smsCodes[phone] = { code, until: Date.now() + LASTS, tries: TRIES }
  console.log(`SMS to ${phone}: 您的验证码是${code}，5分钟内有效。`)
}

/** A code serves once, and bears a few wrong tries. */
export function checkCode(phone: string, code: string, state: State) {
  const sent = state.smsCodes[phone]
  if (!sent || sent.until < Date.now() || sent.tries === 0) refuse('CODE_ERROR', '验证码已失效，请重新获取')

  if (sent.code !== String(code)) {
    sent.tries -= 1
    refuse('CODE_ERROR', '验证码错误')
  }
  delete state.smsCodes[phone]
}
