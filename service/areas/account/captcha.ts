import { randomBytes } from 'node:crypto'
import { eq, lte } from 'drizzle-orm'
import type { CaptchaAnswer } from '@/api/user'
import type { Db } from '../../database/connection'
import type { Call } from '../../http/answer'
import { refuse } from '../../http/answer'
import { MINUTE } from '../../time'
import { pictureOf, randomText } from './captchaPicture'
import { captchas } from './tables'

const LASTS = 5 * MINUTE

/** Chooses the characters and draws their picture. This runs before the transaction, since drawing takes a while. */
export async function drawCaptcha() {
  const text = randomText()
  return { text, imageBase64: `data:image/png;BASE64,${(await pictureOf(text)).toString('base64')}` }
}

/** Stores a captcha and returns its token. */
export function newCaptcha(db: Db, text = randomText()): string {
  const token = randomBytes(12).toString('hex')
  db.delete(captchas).where(lte(captchas.until, Date.now())).run()
  db.insert(captchas).values({ token, text, until: Date.now() + LASTS }).run()
  return token
}

/** Refuses wrong characters. Each captcha can be used only once, even after a wrong answer. */
export function checkCaptcha({ captchaToken = '', inputCode = '' }: Partial<CaptchaAnswer>, call: Call) {
  const meant = eq(captchas.token, captchaToken)
  const captcha = call.db.select().from(captchas).where(meant).get()
  call.evenIfRefused(() => call.db.delete(captchas).where(meant).run())
  if (!inputCode) refuse('CAPTCHA_ERROR', '请输入图形验证码')
  if (!captcha || captcha.until < Date.now()) refuse('CAPTCHA_ERROR', '图形验证码已失效，请重新输入')
  if (captcha.text !== inputCode.trim().toUpperCase()) refuse('CAPTCHA_ERROR', '图形验证码错误')
}
