/*
 * Mounts the banner that counts down to the end of a trial, with a fake clock, a fake login and
 * fake replies to $req.getData. serviceHas() must run before open(), which calls the exposed
 * init() and waits until the reply is on the screen. The tests then move the clock or tap the
 * button.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import type { TrialPackage } from '@/api/areas'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import { route } from '@/utils/comm/core/route'
import { $view } from '@/utils/comm/core/view'
import busCountDown from './busCountDown.vue'

enableAutoUnmount(afterEach)

beforeEach(() => {
  // Months count from 0 here, so this is 1 May, 08:00 local time; the service's dates in trial()
  // count them from 1. A trial until 3 May, 11:04:05 therefore has 2 days, 3 hours, 4 minutes and
  // 5 seconds left.
  vi.useFakeTimers({ now: new Date(2026, 4, 1, 8, 0, 0) })
  // Set before each test, because one test below logs the user out.
  vi.spyOn($cache, 'isLoginSync').mockReturnValue(true)
})
afterEach(() => void vi.useRealTimers())

const trial = (day: number, hour: number, minute: number, second: number, more: Partial<TrialPackage> = {}): TrialPackage => ({
  id: 7,
  areaName: '施工管理',
  endTime: { date: { year: 2026, month: 5, day }, time: { hour, minute, second } },
  ...more,
})

const serviceHas = (found: TrialPackage | null) => vi.spyOn($req, 'getData').mockResolvedValue(found)

async function open() {
  const banner = mount(busCountDown, { global: { mocks: { $view } } })
  await banner.vm.init()
  await flushPromises()
  return banner
}

it.each([
  [trial(3, 11, 4, 5), '2天03时04分05秒'],
  [trial(1, 8, 0, 9), '-天00时00分09秒'],
])('counts down to the end of a trial', async (found, text) => {
  serviceHas(found)
  const banner = await open()
  expect(banner.get('[role=timer]').text()).toBe(text)
})

it('disappears when the trial ends', async () => {
  serviceHas(trial(1, 8, 0, 3))
  const banner = await open()
  await vi.advanceTimersByTimeAsync(2000)
  expect(banner.text()).toContain('施工管理学习仅剩：')
  await vi.advanceTimersByTimeAsync(2000)
  expect(banner.text()).toBe('')
})

// The first init() is left hanging while a second one runs for a logged-out user, which must clear
// the way without a request. The late reply to the first must then not bring the banner back.
// open() is no use here, as it waits for init() before the test can answer.
it('ignores a reply if a later call has started meanwhile', async () => {
  let answer!: (found: TrialPackage) => void
  const getData = serviceHas(null).mockReturnValueOnce(new Promise(resolve => answer = resolve))
  const banner = mount(busCountDown, { global: { mocks: { $view } } })
  const first = banner.vm.init()
  vi.mocked($cache.isLoginSync).mockReturnValue(false)
  await banner.vm.init()
  answer(trial(3, 0, 0, 0))
  await first
  await flushPromises()
  expect(banner.text()).toBe('')
  expect(getData).toHaveBeenCalledTimes(1)
})

it.each([
  [12, '/sub/main/main/packageDet/packageDet?id=12'],
  [undefined, '/sub/main/main/orderPayNew/orderPayNew?orderType=Exam'],
])('opens the purchase of the package %s at %s', async (buyAreaId, address) => {
  // Replaced so that the tap opens no page and only the address is checked.
  const toUrl = vi.spyOn(route, 'toUrl').mockReturnValue()
  serviceHas(trial(3, 0, 0, 0, { buyAreaId }))
  await (await open()).get('button').trigger('click')
  expect(toUrl).toHaveBeenCalledWith(address)
})
