import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { brand, brandOf } from '@/config/brand'
import { $cache } from '@/utils/cache/userCache'
import { route } from '@/utils/comm/core/route'
import type { LaunchOptions } from './installSource'
import { installSource } from './installSource'

const SCANNED = 1047

beforeEach(() => {
  vi.useFakeTimers()
  localStorage.clear()
})
afterEach(() => vi.useRealTimers())

function start(options: Partial<LaunchOptions>) {
  const toUrl = vi.spyOn(route, 'toUrl').mockReturnValue()
  installSource.scanWxCode({ path: '', scene: 1001, ...options })
  vi.runAllTimers()
  return toUrl.mock.calls.map(([link]) => link)
}

it.each<[Partial<LaunchOptions>, string]>([
  [{ scene: SCANNED, query: { scene: 'a%3D1%26invCode%3Dw_7' } }, 'w_7'],
  [{ query: { scene: 'invCode%3Dw_7' } }, ''], // the code was not scanned
  [{ scene: SCANNED, query: { scene: 'invCode%3Dw_7', invCode: 'w_8_0' } }, 'w_8_0'],
  [{ query: { invCode: 'w_8_3' } }, ''], // a third part other than 0 means that this is not an invitation
])('a start with %j stores the invitation "%s"', (options, code) => {
  start(options)
  expect($cache.getStorageSync('User.USER_INVITE_CODE')).toBe(code)
})

it.each<[number, Partial<LaunchOptions>, string[]]>([
  [1, { path: 'pages/main/my/index/index' }, []],
  [1, { path: 'pages/jfc/my/index/index' }, ['/pages/main/main/index/index']],
  [34, { path: 'pages/jfc/my/index/index', scene: SCANNED, query: { id: '5' } }, ['/pages/main/my/index/index?id=5']],
  [34, { path: 'sub/my/jfc/coupon/coupon', scene: SCANNED }, ['/sub/my/main/coupon/coupon']],
  [34, { path: 'pages/nowhere/nowhere', scene: SCANNED }, ['/pages/main/main/index/index']],
])('on site %i a start with %j opens %j', (siteId, options, opened) => {
  Object.assign(brand, brandOf({ siteId, appName: '' }))
  expect(start(options)).toEqual(opened)
})

it.each([
  ['{"ofcuid":"c1","source":"poster"}', { installChannel: 'c1', source: 'poster' }],
  ['no JSON', {}],
  [undefined, {}],
])('the installer\'s %s gives the channel %j', (bindData, channel) => {
  vi.spyOn(console, 'debug').mockReturnValue()
  installSource.setChannelInfo({ bindData })
  const { downTime, jsonStr, ...kept } = $cache.getStorageSync<Record<string, string>>('Comm.CHANNEL_INFO') || {}
  expect(downTime && jsonStr).toBeTruthy()
  expect(kept).toEqual(channel)
})
