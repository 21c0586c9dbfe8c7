import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { ACCOUNT_LOGIN, brand, brandOf } from '@/config/brand'
import { panels } from '@/shell/handOver'
import { notice } from '@/shell/notice'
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
  Object.assign(brand, brandOf({ siteId: 48, appName: '' })) // its own login page is not in this build
  localStorage.clear()
  $cache.initCache()
  notice.text = ''
})

afterEach(() => vi.useRealTimers())

it.each([
  { answer: 'agreed', reply: USER, told: '登录成功', token: 't', opens: [] },
  { answer: 'agreed', reply: null, told: '登录异常，即将为您更换其他方式登录', opens: [ACCOUNT_LOGIN] },
  { answer: 'otherWay', told: '', opens: [ACCOUNT_LOGIN] },
  { answer: 'closed', told: '', opens: [] },
])('asks the carrier once for two prompts: $answer, $told', async ({ answer, reply, told, token, opens }) => {
  vi.spyOn($req, 'getData').mockResolvedValue(reply)
  void loginHelper.uniPreLogin()
  void loginHelper.uniPreLogin()
  expect(panels).toHaveLength(1)

  panels[0].answer(answer, '')
  await vi.advanceTimersByTimeAsync(1000)
  expect([notice.text, $cache.getUserInfo()?.token, isAway.value]).toEqual([told, token, false])
  expect(vi.mocked(route.toUrl).mock.calls.map(([link]) => link)).toEqual(opens)
})

it('opens the login page on a phone without a carrier', async () => {
  localStorage.phone_carrier = false
  await loginHelper.uniPreLogin()
  expect(panels).toEqual([])
  expect(route.toUrl).toHaveBeenCalledWith(ACCOUNT_LOGIN, expect.anything())
})
