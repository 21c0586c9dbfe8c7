// @vitest-environment node
import { eq } from 'drizzle-orm'
import { expect, it } from 'vitest'
import { User } from '@/api'
import type { CaptchaAnswer } from '@/api/user'
import { settings } from '../../settings'
import { ask } from '../../testClient'
import { useService } from '../../testService'
import { captchas } from './tables'

/**
 * Tests the ways to log in through real requests to the service: by password with captchas, as a
 * guest and by carrier id. The first two tests share WANG and start with wrong passwords, because
 * a captcha is asked for only after three failures. Captcha characters come from the database, as
 * the tests cannot read the picture.
 */
const WANG = { username: 'wangfang', password: 'Tihaizhou2026' }

const service = useService()

const logIn = async (password: string, captcha?: CaptchaAnswer) =>
  (await ask(service.url, User.LOGIN, { ...WANG, password, openCaptcha: true, ...captcha })).resultCode

const isCaptchaWanted = async () => (await ask(service.url, User.PRE_LOGIN, { openCaptcha: true })).model!.inputCaptcha

async function readCaptcha(): Promise<CaptchaAnswer> {
  const size = { codeLength: 4, imageHeight: 40, imageWidth: 80, type: 'rand' } as const
  const { captchaToken, imageBase64 } = (await ask(service.url, User.GET_CAPTCHA_CODE, size)).model!
  const { text } = service.db.select().from(captchas).where(eq(captchas.token, captchaToken)).get()!
  expect(imageBase64).toMatch(/^data:image\/png;BASE64,iVBOR/)
  // Lower case shows that the answer is compared without regard to case, since stored characters
  // are capitals.
  return { captchaToken, inputCode: text.toLowerCase() }
}

it('requires a captcha after three wrong passwords, until a login succeeds', async () => {
  // FAILURES.device is 3, so the captcha is still not wanted before the third try, only after it.
  for (const wrong of ['a', 'b', 'c']) {
    expect(await isCaptchaWanted()).toBe(false)
    expect(await logIn(wrong)).toBe('LOGIN_ERROR')
  }
  expect(await isCaptchaWanted()).toBe(true)
  expect(await logIn(WANG.password)).toBe('CAPTCHA_ERROR')
  expect(await logIn(WANG.password, await readCaptcha())).toBe('SUCCESS')
  // The successful login has reset the count for this device.
  expect(await isCaptchaWanted()).toBe(false)
})

it('accepts a captcha only once, within five minutes, and with the right characters', async () => {
  for (const wrong of ['a', 'b', 'c']) await logIn(wrong)
  const used = await readCaptcha()
  // The captcha is right and the password wrong, so the login fails on the password but still uses
  // the captcha up. That is why the next try fails with the right password.
  expect(await logIn('d', used)).toBe('LOGIN_ERROR')
  expect(await logIn(WANG.password, used)).toBe('CAPTCHA_ERROR')

  // Z is not among the letters of captchaPicture.ts, so this answer can never be right by chance.
  expect(await logIn(WANG.password, { ...await readCaptcha(), inputCode: 'ZZZZ' })).toBe('CAPTCHA_ERROR')

  const old = await readCaptcha()
  // Moves the end into the past instead of waiting five minutes. The row stays in place, so it is
  // the time check that refuses it.
  service.db.update(captchas).set({ until: Date.now() - 1 }).run()
  expect(await logIn(WANG.password, old)).toBe('CAPTCHA_ERROR')
})

it('makes an account for a guest, who can later log in with it, also with a blank behind the name', async () => {
  const { userName, password, token } = (await ask(service.url, User.VISITOR_LOGIN, { timestamp: 0, tclassId: 0, workerId: 0, pageFrom: '' })).model!
  // The token from the guest login works at once, without a second login.
  expect((await ask(service.url, User.GET_USER_INFO, {}, token)).model).toMatchObject({ userName })
  expect(await ask(service.url, User.LOGIN, { username: `${userName} `, password })).toMatchObject({ resultCode: 'SUCCESS' })
})

it('finds the account of a phone by its carrier id, and refuses a request without proof', async () => {
  // By default the token starts with the openid and a dot, which is the proof that carrier.ts asks
  // for.
  const byCarrier = (openid: string, accessToken = `${openid}.1`) =>
    ask(service.url, User.LOGIN_BY_PHONE, { uniAppId: settings.uniKey, openid, accessToken, tclassId: 0, workerId: 0, pageFrom: '' })

  const { uid } = (await byCarrier('one')).model!
  expect((await byCarrier('one')).model!.uid).toBe(uid)
  expect((await byCarrier('other')).model!.uid).not.toBe(uid)
  // This token belongs to another openid, so it is refused although the account for "one" exists.
  expect((await byCarrier('one', 'other.1')).resultCode).toBe('CODE_ERROR')
})
