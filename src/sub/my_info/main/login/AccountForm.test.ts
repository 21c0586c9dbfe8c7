import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { User } from '@/api'
import { notice } from '@/shell/notice'
import { PAGE, PageLife } from '@/shell/page'
import { $req } from '@/utils/comm/core/request'
import AccountForm from './AccountForm.vue'

const MODELS: Record<string, unknown> = {
  [User.PRE_LOGIN]: { inputCaptcha: true },
  [User.GET_CAPTCHA_CODE]: { captchaToken: 'c1', imageBase64: 'data:image/png;BASE64,aBASE64' },
}

async function open() {
  const page = new PageLife('/login')
  const form = mount(AccountForm, {
    props: { account: '', hasRegistration: true },
    global: { provide: { [PAGE as symbol]: page } },
  })
  page.load()
  await flushPromises()
  const fill = (label: string, text: string) => form.get(`[aria-label="${label}"]`).setValue(text)
  return { form, fill, submit: () => form.get('form').trigger('submit') }
}

beforeEach(() => {
  vi.spyOn($req, 'post').mockImplementation(async path =>
    ({ resultCode: 'SUCCESS', resultMsg: '', model: MODELS[path] }) as never)
})

it('names one missing entry after the other, and submits only the complete form', async () => {
  const { form, fill, submit } = await open()
  const steps: [missing: string, next: () => Promise<void>][] = [
    ['输入手机号/用户名', () => form.setProps({ account: ' lin' })],
    ['请输入密码', () => fill('密码', ' p ')],
    ['请输入图形验证码', () => fill('图形验证码', 'ak4w')],
    ['请先同意《服务协议》和《隐私政策》', () => form.get('[role=checkbox]').trigger('click')],
  ]
  for (const [missing, next] of steps) {
    await submit()
    expect(notice.text).toBe(missing)
    await next()
  }
  expect(form.emitted('submit')).toBeUndefined()

  await submit()
  expect(form.emitted('submit')).toEqual([
    [{ username: ' lin', password: ' p ', openCaptcha: true, captchaToken: 'c1', inputCode: 'ak4w' }],
  ])
})

it('displays a captcha whose address has "BASE64" in capitals', async () => {
  const { form } = await open()
  expect(form.get('[alt=换一张图形验证码]').attributes('src')).toBe('data:image/png;base64,aBASE64')
})
