/*
 * Tests the countdown and the memory of `useSmsCode` without a component. `page` runs it in an
 * effect scope, and stopping that scope stands for closing the page. Fake timers move `Date.now()`
 * and the interval together, so minutes pass at once.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { User } from '@/api'
import { notice } from '@/shell/notice'
import { $req } from '@/utils/comm/core/request'
import { useSmsCode } from './useSmsCode'

const ASK = { module: 'bind', phone: '13800001001' } as const

const serviceSays = (resultCode: string, resultMsg = '') =>
  vi.spyOn($req, 'post').mockResolvedValue({ resultCode, resultMsg })

const page = () => {
  const scope = effectScope()
  return { ...scope.run(() => useSmsCode(User.GET_SMSVERIF_CODE))!, leave: () => scope.stop() }
}

beforeEach(() => {
  localStorage.clear()
  vi.useFakeTimers()
})
afterEach(() => void vi.useRealTimers())

it('the next code can be requested 60 seconds after the last one was sent', async () => {
  const post = serviceSays('SUCCESS')
  const { send, label, isSent } = page()
  // The first call sets `isAsking` before it awaits the reply, so the second returns without a
  // request.
  expect(await Promise.all([send(ASK), send(ASK)])).toEqual(['sent', 'waiting'])
  expect(label.value).toBe('重新发送 60s')
  expect(isSent.value).toBe(true)
  expect(notice.text).toBe('短信发送成功')

  vi.advanceTimersByTime(59_000)
  // One second before the end, `Math.round(1000 / 1000)` is 1, which still blocks `send`.
  expect(label.value).toBe('重新发送 1s')
  expect(await send(ASK)).toBe('waiting')

  vi.advanceTimersByTime(1000)
  expect(label.value).toBe('获取验证码')
  expect(await send(ASK)).toBe('sent')
  expect(post).toHaveBeenCalledTimes(2)
})

it('after a refusal or a reset, the next code can be requested at once', async () => {
  serviceSays('SMS_ERROR', '今日次数已达上限')
  const { send, label, isSent, reset } = page()
  expect(await send(ASK)).toBe('refused')
  expect(notice).toMatchObject({ kind: 'toast', text: '今日次数已达上限' })
  expect(isSent.value).toBe(false)

  serviceSays('SUCCESS')
  expect(await send(ASK)).toBe('sent')
  reset()
  expect(label.value).toBe('获取验证码')
  expect(await send(ASK)).toBe('sent')
})

it('still counts a code as sent when the phone loads the page again, as long as the code is valid', async () => {
  serviceSays('SUCCESS')
  await page().send(ASK)
  vi.advanceTimersByTime(4 * 60_000)
  // A second `page()` is needed, because `isSent` compares the stored time with the clock only
  // when it is created. Four minutes are below the limit of five; exactly five no longer are, as
  // the comparison is `<`.
  expect(page().isSent.value).toBe(true)
  vi.advanceTimersByTime(60_000)
  expect(page().isSent.value).toBe(false)
})

it('stops counting when its page is closed, even if a code is still being requested', async () => {
  serviceSays('SUCCESS')
  const { send, leave } = page()
  const sending = send(ASK)
  // The reply then sets `waitsUntil` after its watcher has stopped, so no interval starts.
  leave()
  await sending
  expect(vi.getTimerCount()).toBe(1) // the timer of the toast
})
