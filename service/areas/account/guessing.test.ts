// @vitest-environment node
import { eq } from 'drizzle-orm'
import { expect, it } from 'vitest'
import { User } from '@/api'
import type { CaptchaAnswer } from '@/api/user'
import { useService } from '../../testService'
import { newCaptcha } from './captcha'
import { captchas, failedLogins } from './tables'

const service = useService()

/** As a guesser asks: it can show no captcha, and is another device each time. */
async function logIn(username: string, password: string, captcha?: CaptchaAnswer) {
  service.db.delete(failedLogins).where(eq(failedLogins.by, 'device')).run()
  return (await service.as()(User.LOGIN, { username, password, ...captcha })).resultCode
}

it('wants a captcha for an account that is guessed at, by whichever name and from wherever', async () => {
  for (let round = 0; round < 5; round++) {
    for (const name of ['wangfang', '13800001003']) expect(await logIn(name, 'wrong')).toBe('LOGIN_ERROR')
  }
  expect(await logIn('wangfang', 'Tihaizhou2026')).toBe('CAPTCHA_ERROR')
  expect((await service.as()(User.PRE_LOGIN, { openCaptcha: true })).model).toEqual({ inputCaptcha: true })
  expect(await logIn('lixiaolei', 'Tihaizhou2026')).toBe('SUCCESS')

  const { captchaToken } = newCaptcha(service.db)
  expect(await logIn('wangfang', 'Tihaizhou2026', { captchaToken, inputCode: service.rows(captchas)[0].text })).toBe('SUCCESS')
}, 20_000)
