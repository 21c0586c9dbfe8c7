/*
 * Mounts the ad slot with prepared replies and checks which ads it shows, what a tap opens and
 * what it tells its parent. Each test fills `ads`, whose keys are the codes that the slot asks
 * for, before `open` mounts the slot and waits for the reply. Closed ads are kept in the storage,
 * which is cleared before each test, so two slots in one test share them. The clock is fake and
 * moves only when a test advances it.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import type { Ad } from '@/api/common'
import { brand } from '@/config/brand'
import { siteConfig } from '@/config/siteConfig'
import { storage } from '@/shell/storage'
import type { Subject } from '@/utils/cache/records'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import { route } from '@/utils/comm/core/route'
import { $view } from '@/utils/comm/core/view'
import uniBusAd from './uniBusAd.vue'

const HOUR = 3_600_000
const BANNER: Ad = { imgUrl: '/banner.png', url: '/sub/a', adKey: 'banner' }

let ads: Record<string, unknown>
const opened = vi.fn()

enableAutoUnmount(afterEach)

beforeEach(() => {
  vi.useFakeTimers()
  localStorage.clear()
  opened.mockClear()
  ads = {}
  vi.stubGlobal('matchMedia', () => ({ matches: false }))
  // The reply depends on the code alone, not on the requested address. A request whose code is not
  // in `ads` gets null.
  vi.spyOn($req, 'getData').mockImplementation(async (_, code) => ads[String(code)] ?? null)
  vi.spyOn(route, 'toUrl').mockImplementation(opened)
  vi.spyOn($cache, 'isLoginSync').mockReturnValue(true)
  $cache.clearExamClass()
})

afterEach(() => {
  vi.useRealTimers()
})

async function open(props: object = {}) {
  const slot = mount(uniBusAd, { props: { theme: 'float', code: 'slot', ...props }, global: { mocks: { $view } } })
  // Timers in the slot run only when the fake clock advances; the flush then lets pending promises
  // finish. Each `open` thus adds 100 ms to the time since a closing.
  await vi.advanceTimersByTimeAsync(100)
  await flushPromises()
  return slot
}

const pictures = (slot: Awaited<ReturnType<typeof open>>) => slot.findAll('img[src$="banner.png"]').length
const close = (slot: Awaited<ReturnType<typeof open>>) => slot.get('[aria-label=关闭广告]').trigger('click')

it('hides a closed ad for the given days, on all pages', async () => {
  // Both ads have the key `banner`, so closing one hides the other too, although their addresses
  // differ.
  ads.slot = [{ ...BANNER, closeday: '3' }, { ...BANNER, url: '/sub/b' }]
  const slot = await open()
  await close(slot)
  expect(slot.emitted('changeAdState')).toEqual([[{ isAd: 1 }], [{ isAd: 0 }]])
  expect(opened).not.toHaveBeenCalled()

  vi.advanceTimersByTime(71 * HOUR)
  expect(pictures(await open())).toBe(0)

  // The closing is now 72 hours and 100 ms old, past its 3 days. Reading the closed ads again also
  // removes the old record, which leaves an empty object in the storage.
  vi.advanceTimersByTime(HOUR)
  slot.vm.refreshData()
  await flushPromises()
  expect(pictures(slot)).toBe(1)
  expect(storage.get('closed_ads')).toEqual({})
})

it('shows an ad without a key again after the service has changed it, and reads old records of closed ads', async () => {
  const ad = { imgUrl: '/banner.png', url: '/sub/a' }
  // An ad without a key is remembered by its whole JSON text, so a new `url` makes it a different
  // ad. A plain number counts as closed for one day, and 23 hours are still within it.
  storage.set('closed_ads', { [JSON.stringify(ad)]: Date.now() - 23 * HOUR })
  ads.slot = [ad]
  expect(pictures(await open())).toBe(0)

  ads.slot = [{ ...ad, url: '/sub/b' }]
  expect(pictures(await open())).toBe(1)
})

// Only an empty first list leads to the second code. A list whose ads are all for other phones
// still counts as a reply, so the slot stays empty.
it.each<[string, Record<string, unknown>, number]>([
  ['the ads of the first code', { app: [BANNER], slot: [] }, 1],
  ['the ads of the second code if the first has none', { app: [], slot: [BANNER] }, 1],
  ['nothing if the first code only has ads for other phones', { app: [{ ...BANNER, dev: 'ios' }], slot: [BANNER] }, 0],
  ['nothing if the reply is not a list', { slot: { ...BANNER } }, 0],
])('shows %s', async (_, replies, count) => {
  ads = replies
  const slot = await open({ appCode: 'app' })
  expect(pictures(slot)).toBe(count)
  // A slot that never had an ad to show emits nothing at all, not even `isAd: 0`.
  expect(slot.emitted('changeAdState')?.length ?? 0).toBe(count)
})

it('shows a slide for each ad that is meant for the user', async () => {
  ads.slot = [BANNER, { url: '/sub/a' }, { ...BANNER, activity: 'question' }, { ...BANNER, activity: 'draw' }]
  const slot = await open({ theme: 'default', isOpenGame: true })
  await vi.dynamicImportSettled()
  await flushPromises()
  expect(pictures(slot)).toBe(2)
  // The slides follow the prop directly, without a call of `refreshData`.
  await slot.setProps({ isOpenGame: false })
  expect(pictures(slot)).toBe(1)
})

it('shows the ads of the chosen exam, and reports taps, for brands with this feature', async () => {
  vi.spyOn(brand, 'adsByExam', 'get').mockReturnValue(true)
  const addAction = vi.spyOn($req, 'addAction').mockReturnValue()
  $cache.setExamClass({ sid: 101 })
  // Ids are compared as whole numbers: 1011 does not match exam 101, while the text "201,101"
  // does. Both forms of `sid` occur here, a list and a text.
  ads.slot = [{ ...BANNER, sid: [201, 1011] }, { ...BANNER, adKey: 'ours', fid: 9, sid: '201,101' }]
  const slot = await open()
  await slot.get('.ad').trigger('click')
  expect(addAction).toHaveBeenCalledWith({ module: 50335, dataId: 101, textValue1: siteConfig.siteId, textValue2: 9 })

  $cache.setExamClass({ sid: 301 })
  slot.vm.refreshData()
  await flushPromises()
  expect(pictures(slot)).toBe(0)
})

/**
 * Contains `&` and `|` because `|` separates the parts of a mini-program address; unless encoded,
 * the article's address would be cut there.
 */
const ARTICLE = 'https://a.cn/p?id=1&x=2|3'

// `undefined` means that the tap opens nothing. A colon after a leading slash, as in
// "/sub/a?x=b:c", does not make a scheme, but "data:" does, even after a space.
it.each<[Ad, string | undefined]>([
  [{ url: '/sub/a?x=b:c' }, '/sub/a?x=b:c'],
  [{ url: 'KEFU' }, 'KEFU'],
  [{ url: ARTICLE }, ARTICLE],
  [{ type: 'login', url: 'wxxcx://id:1' }, 'wxxcx://id:1'],
  [{ type: 'student' }, '/sub/main/main/studentApply/studentApply'],
  [{ type: 'wxgzh', url: ARTICLE }, `wxxcx://id:${siteConfig.appWxCode}|path:pages/main/comm/webload/webload_b?url=${encodeURIComponent(ARTICLE)}|type:0`],
  [{ type: 'wxgzh', url: 'javascript:alert(1)' }, undefined],
  [{ url: 'javascript:alert(1)' }, undefined],
  [{ type: 'login', url: ' data:text/html,<b>' }, undefined],
])('opens %o at %s', async (ad, address) => {
  ads.slot = [{ ...ad, imgUrl: '/banner.png' }]
  await (await open()).get('.ad').trigger('click')
  expect(opened.mock.calls.flat().filter(Boolean)).toEqual(address ? [address] : [])
})

it('asks users without an exam for their region first, and tries again after a failure', async () => {
  ads.slot = [{ ...BANNER, type: 'subchoose', sid: [101], sname: '二级建造师' }]
  const slot = await open()
  await slot.get('.ad').trigger('click')
  await flushPromises()
  expect(opened).not.toHaveBeenCalled()

  const provinces = [{ id: 110000, areaCode: 'beijing', shortName: '北京', name: '北京市' }]
  // Replaces the replies by code, so from here on every request gets this exam with its regions.
  vi.mocked($req.getData).mockResolvedValue({ name: '二级建造师', otherData: { districts: [{ provinces }] } })
  const query = `sid=101&sname=${encodeURIComponent('二级建造师')}`
  await slot.get('.ad').trigger('click')
  await flushPromises()
  expect(opened).toHaveBeenLastCalledWith(`/pages/main/exam/chooseArea/chooseArea?${query}`)

  // With an exam chosen, even one other than the ad's 101, the tap skips the region and goes
  // straight to the subjects.
  $cache.setExamClass({ sid: 201, tids: [] as Subject[] })
  await slot.get('.ad').trigger('click')
  await flushPromises()
  expect(opened).toHaveBeenLastCalledWith(`/pages/main/exam/subChoose/subChoose?${query}`)
})

it('hides the ads for becoming a student from students, for brands that know who is a student', async () => {
  vi.spyOn(brand, 'knowsStudents', 'get').mockReturnValue(true)
  $cache.setUserInfo({ userName: 'li', token: 't' })
  ads.slot = [{ tips: '学生认证', type: 'student' }]
  const slot = await open({ theme: 'courseDetail' })
  await vi.dynamicImportSettled()
  expect(slot.text()).toContain('学生认证')

  vi.mocked($req.getData).mockResolvedValue('Y')
  await slot.vm.isStudentAuth()
  await flushPromises()
  expect(slot.text()).toBe('')
  expect($cache.getUserInfo()).toMatchObject({ userName: 'li', isStudent: true })
})

it('takes no space if the remaining ads are not meant for the user', async () => {
  // The second ad stays unclosed but needs `isOpenGame`, which is not set, so closing the banner
  // must still report `isAd: 0`.
  ads.slot = [{ ...BANNER, isAdMark: 1 }, { ...BANNER, adKey: 'game', activity: 'question' }]
  const slot = await open({ theme: 'default' })
  await vi.dynamicImportSettled()
  await flushPromises()
  await close(slot)
  expect(slot.emitted('changeAdState')).toEqual([[{ isAd: 1 }], [{ isAd: 0 }]])
})
