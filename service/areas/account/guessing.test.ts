// @vitest-environment node
import { eq } from 'drizzle-orm'
import { expect, it } from 'vitest'
import { User } from '@/api'
import type { CaptchaAnswer } from '@/api/user'
import { useService } from '../../testService'
import { MINUTE } from '../../time'
import { newCaptcha } from './captcha'
import { captchas, failedLogins } from './tables'

/**
 * Plays a password guesser against the login and checks that the limits in FAILURES stop the
 * guesser but not other users. The helpers call User.LOGIN as a visitor and read captcha
 * characters straight from the database. Expired counters are simulated by changing rows, so no
 * test has to wait.
 */
const service = useService()

/** Logs in as a guesser does: without showing captchas, and as a new device each time. */
async function logIn(username: string, password: string, captcha?: CaptchaAnswer) {
  // Dropping the device counters leaves only the counts kept by other keys, such as the account,
  // to limit the tries.
  service.db.delete(failedLogins).where(eq(failedLogins.by, 'device')).run()
  return (await service.as()(User.LOGIN, { username, password, ...captcha })).resultCode
}

/** Logs in as a guesser who reads every captcha. */
async function tryWithCaptcha(username: string, password: string) {
  const captchaToken = newCaptcha(service.db)
  // The last row is the captcha stored one line above.
  const inputCode = service.rows(captchas).at(-1)!.text
  return (await service.as()(User.LOGIN, { username, password, captchaToken, inputCode })).resultMsg
}

it('requires a captcha after many wrong passwords for one account, whichever of its names and devices are used', async () => {
  // Five rounds with two names make ten failures, which is FAILURES.account. It is reached only if
  // both names count towards the same account.
  for (let round = 0; round < 5; round++) {
    for (const name of ['wangfang', '13800001003']) expect(await logIn(name, 'wrong')).toBe('LOGIN_ERROR')
  }
  // Even the right password is refused now without a captcha, while the next account is
  // unaffected.
  expect(await logIn('wangfang', 'Tihaizhou2026')).toBe('CAPTCHA_ERROR')
  expect((await service.as()(User.PRE_LOGIN, { openCaptcha: true })).model).toEqual({ inputCaptcha: true })
  expect(await logIn('lixiaolei', 'Tihaizhou2026')).toBe('SUCCESS')

  const captchaToken = newCaptcha(service.db)
  expect(await logIn('wangfang', 'Tihaizhou2026', { captchaToken, inputCode: service.rows(captchas)[0].text })).toBe('SUCCESS')
}, 20_000)

it('still lets a user in after many people at the same address have mistyped their names', async () => {
  const mistyped = Array.from({ length: 50 }, (_, at) => logIn(`lixiaolie${at}`, 'Tihaizhou2026'))
  // The set merges equal results, so this proves that all 50 tries failed in the same way and none
  // was asked for a captcha.
  expect(new Set(await Promise.all(mistyped))).toEqual(new Set(['LOGIN_ERROR']))
  expect(await logIn('lixiaolei', 'Tihaizhou2026')).toBe('SUCCESS')
})

it('slows down a guesser who reads every captcha, until the owner sets a new password', async () => {
  const guess = (password: string) => tryWithCaptcha('wangfang', password)
  // Twenty failures reach FAILURES.guesser. Each try has a correct captcha, so the message is
  // about the password.
  for (let wrong = 0; wrong < 20; wrong++) expect(await guess(`wrong${wrong}`)).toBe('账号或密码错误')
  expect(await guess('Tihaizhou2026')).toContain('请1分钟后再试')

  const counted = () => service.rows(failedLogins).find(({ by }) => by === 'guesser')!
  // mustPause holds while the row ends more than 29 minutes from now. A fresh failure ends in 30,
  // so taking off one minute allows a single try; its failure renews the end and the pause
  // returns.
  service.db.update(failedLogins).set({ until: counted().until - MINUTE }).where(eq(failedLogins.by, 'guesser')).run()
  expect(await guess('wrong')).toBe('账号或密码错误')
  expect(await guess('wrong')).toContain('请1分钟后再试')

  const change = { password: 'Tihaizhou2026', newPassword: 'Another2027' }
  expect((await service.as('wangfang')(User.CHANGE_PASSWORD, change)).resultCode).toBe('SUCCESS')
  // An empty message means that the login succeeded without any pause.
  expect(await guess('Another2027')).toBe('')
}, 20_000)
