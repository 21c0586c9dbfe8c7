import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { brand, brandOf } from '@/config/brand'
import { Pages } from '@/config/pages'
import { notice } from '@/shell/notice'
import { overlays } from '@/shell/overlays'
import '@/shell/CarrierView.vue'
import { isAway } from '@/shell/stack'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import { route } from '@/utils/comm/core/route'
import { loginHelper } from './loginHelper'

const USER = { uid: 7, userName: '19912345678', token: 't' }

beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(console, 'debug').mockReturnValue()
  vi.spyOn(route, 'toUrl').mockReturnValue()
  Object.assign(brand, brandOf({ siteId: 48, appName: '' })) // the brand's own login page is not in this build
  localStorage.clear()
  $cache.initCache()
  notice.text = ''
})

afterEach(() => vi.useRealTimers())

/** Waits for the carrier's view. Returns a function that taps a button by its name. */
async function carrierView() {
  const { component, props } = await vi.waitUntil(() => overlays.get('carrier'))
  const view = mount(component, { props })
  return (name: string) => view.findAll('button').find(button => (button.text() || button.attributes('aria-label')) === name)!.trigger('click')
}

it.each([
  { button: '本机号一键登录', reply: USER, told: '登录成功', token: 't', opens: [] },
  { button: '本机号一键登录', reply: null, told: '登录异常，即将为您更换其他方式登录', opens: [Pages.LOGIN] },
  { button: '其他登录方式', told: '', opens: [Pages.LOGIN] },
  { button: '关闭', told: '', opens: [] },
])('opens one carrier view for two requests to log in: $button, $told', async ({ button, reply, told, token, opens }) => {
  vi.spyOn($req, 'getData').mockResolvedValue(reply)
  void loginHelper.uniPreLogin()
  void loginHelper.uniPreLogin()
  const tap = await carrierView()
  await tap('本机号一键登录')
  expect($req.getData).not.toHaveBeenCalled() // the user has not ticked the terms yet

  notice.text = ''
  await tap('我已阅读并同意')
  await tap(button)
  await vi.advanceTimersByTimeAsync(1000)
  expect([notice.text, $cache.getUserInfo()?.token, isAway.value]).toEqual([told, token, false])
  expect(vi.mocked(route.toUrl).mock.calls.map(([link]) => link)).toEqual(opens)
})

it('opens the login page on a phone without a carrier', async () => {
  localStorage.phone_carrier = false
  await loginHelper.uniPreLogin()
  expect(overlays.size).toBe(0)
  expect(route.toUrl).toHaveBeenCalledWith(Pages.LOGIN, expect.anything())
})
