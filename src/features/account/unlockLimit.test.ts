/*
 * Tests the dialog that lifts a lock by an SMS code, from the typed phone number to the `unlock`
 * event. Each test mounts the dialog through `open`, which also shows it, and drives it with the
 * helpers that `open` returns. Replies come from a spy on `$req.post`, so `serviceSays` has to run
 * before the step that sends a request. Messages to the user are read from the shared `notice`.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { Exam } from '@/api'
import type { Envelope } from '@/api/endpoint'
import { notice } from '@/shell/notice'
import { $req } from '@/utils/comm/core/request'
import { $view } from '@/utils/comm/core/view'
import unlockLimit from './unlockLimit.vue'

const PHONE = '13800001001'

enableAutoUnmount(afterEach)

beforeEach(() => {
  // `notice` is one object for all tests here, so a text from an earlier test could otherwise
  // satisfy an expectation.
  notice.text = ''
})

const serviceSays = (reply: Partial<Envelope> = {}) =>
  vi.spyOn($req, 'post').mockResolvedValue({ resultCode: 'SUCCESS', resultMsg: '', ...reply })

async function open(props = {}) {
  const dialog = mount(unlockLimit, { props, global: { mocks: { $view }, stubs: { transition: false } } })
  dialog.vm.show()
  await flushPromises()
  const type = (placeholder: string, text: string) => dialog.get(`[placeholder=${placeholder}]`).setValue(text)
  return {
    dialog,
    fill: async (phone: string, code = '') => {
      await type('请输入手机号', phone)
      await type('请输入短信验证码', code)
    },
    askForCode: async () => {
      await dialog.get('.form-row button').trigger('click')
      await flushPromises()
    },
    confirm: async () => {
      await dialog.get('form').trigger('submit')
      await flushPromises()
    },
  }
}

it.each([
  ['', '请输入手机号码'],
  ['12345', '请输入正确的手机号'],
  [PHONE, '请先获取短信验证码'],
])('sends no request for the phone number "%s" if no code was sent, and shows "%s"', async (phone, toast) => {
  const post = serviceSays()
  const { fill, confirm } = await open()
  // The code is filled in for every row, so the last row shows that a typed code doesn't count
  // until one was requested.
  await fill(phone, '123456')
  await confirm()
  expect(notice.text).toBe(toast)
  expect(post).not.toHaveBeenCalled()
})

it('removes the lock with the code that was sent, lets the page go on, and sends only one request after a double tap', async () => {
  const post = serviceSays()
  const { dialog, fill, askForCode, confirm } = await open({ type: '3' })
  const goOn = vi.fn()
  void dialog.vm.ask().then(goOn)
  await fill('+86 138-0000 1001')
  await askForCode()
  expect(post).toHaveBeenLastCalledWith(Exam.SEND_CODE_SMS, { phone: PHONE })
  await confirm()
  expect(notice.text).toBe('请输入短信验证码')

  await fill(PHONE, '验证码：111111')
  serviceSays({ resultCode: 'CODE_ERROR', resultMsg: '验证码错误' })
  await confirm()
  expect(notice.text).toBe('验证码错误')
  expect(dialog.emitted('unlock')).toBeUndefined()

  // Drops the calls made so far, so that the exact list below holds only what the double tap
  // sends.
  post.mockClear()
  serviceSays()
  // Both submit events are dispatched before the first reply can arrive.
  await Promise.all([confirm(), confirm()])
  expect(post.mock.calls).toEqual([[Exam.CHECK_CODE_SMS, { phone: PHONE, msgCode: '111111', type: '3' }]])
  expect(dialog.emitted('unlock')).toHaveLength(1)
  expect(goOn).toHaveBeenCalledOnce()
  expect(dialog.find('form').exists()).toBe(false)

  // Opened again, the dialog still has the phone number, but the typed code is gone.
  dialog.vm.show()
  await flushPromises()
  expect(dialog.findAll('input').map(({ element }) => element.value)).toEqual(['', PHONE, ''])
})

it.each([
  [{ type: 3 }, '下载！', true],
  [{ type: 2, isClose: false }, '刷题！', false],
  [{ unlockType: 'testOld' }, '确 定（S）', false],
])('with %o, shows "%s"', async (props, text, canClose) => {
  const { dialog } = await open(props)
  expect(dialog.text()).toContain(text)
  expect(dialog.find('[aria-label=关闭]').exists()).toBe(canClose)

  await dialog.get('.mask').trigger('click')
  expect(dialog.find('form').exists()).toBe(!canClose)
})
