/*
 * Checks the login, exam, region, page data and stored names that the cache manages. Entries live
 * in memory and are written to localStorage on each change, so calling initCache again acts like a
 * restart: it replaces the entries in memory with the stored ones. Tests that need a login set it
 * themselves.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { brand, brandOf } from '@/config/brand'
import { loginHelper } from '@/utils/bus/comm/loginHelper'
import { caches } from '@/utils/comm/core/outsideHelpers'
import type { ExamClass } from './records'
import { $cache } from './userCache'

const law = { id: 7, code: 'jzfg', name: '建设工程法规', shortName: '法规', classPath: '1,2,7', xcounts: 90 }
const management = { id: 8, code: 'jzgl', name: '施工管理', shortName: '管理', classPath: '1,2,8', xcounts: 80 }

// The storage must be emptied first, because initCache reads the stored entries back into memory.
beforeEach(() => {
  localStorage.clear()
  $cache.initCache()
})

it('keeps the login, the exam and the device id after a restart', () => {
  $cache.setUserInfo({ userId: 12, userName: 'wang', token: 'mine' })
  $cache.setExamClass({ sid: 2, tids: [law, management] }, 1)
  const deviceId = $cache.getDeviceId()
  $cache.initCache()
  expect($cache.getUserInfo()).toEqual({ userId: 12, userName: 'wang', token: 'mine', oldUserId: 0, isStudent: false, bindPhoneState: 0 })
  expect($cache.getExamClass()).toMatchObject({ tid: 8, tIndex: 1, tCode: 'jzgl', tclassName: '施工管理', tclassPath: '1,2,8' })
  expect($cache.getDeviceId()).toBe(deviceId)
  expect($cache.getVersion()).toMatchObject({ channel: 'allpt', platformId: '7' })
})

// Leaving out the index chooses the first subject again: tid goes from 8 back to 7, although the
// list of subjects comes from the old exam.
it('merges a new exam into the old one; without a new exam, changes only the subject', () => {
  $cache.setExamClass({ sid: 2, sname: '一建', tids: [law, management] }, 1)
  $cache.setExamClass({ sid: 9 })
  expect($cache.getExamClass()).toMatchObject({ sid: 9, sname: '一建', tid: 7, tIndex: 0 })
  $cache.setExamClass(null, 1)
  expect($cache.getExamClass()).toMatchObject({ sid: 9, tid: 8, tIndex: 1 })
})

// An own bank replaces only the current exam; the system exam is also kept in an entry of its own.
// Asking with true copies that entry back, so the last call returns 7 although it has no argument.
it('remembers the last exam of the service while the user has chosen an own bank', () => {
  $cache.setExamClass({ tikuType: 'system', sid: 2, tids: [law] })
  $cache.setExamClass({ tikuType: 'person', sid: 300, tids: [{ ...law, id: 301 }] } satisfies Partial<ExamClass>)
  expect($cache.getStudiedClass()?.tid).toBe(7)
  expect($cache.getExamClass()?.tid).toBe(301)
  expect($cache.getExamClass(true)?.tid).toBe(7)
  expect($cache.getExamClass()?.tid).toBe(7)
})

// Without taking, the caller gets the very object that was left. Taking returns a copy and leaves
// null behind, hence toEqual in the second check.
it('returns page data only once to a caller that takes it', () => {
  const words = { type: 1, txts: ['合同'] }
  $cache.setPageData('Ask.SEARCH_WORDS', words)
  expect($cache.getPageData('Ask.SEARCH_WORDS')).toBe(words)
  expect($cache.getPageData('Ask.SEARCH_WORDS', true)).toEqual(words)
  expect($cache.getPageData('Ask.SEARCH_WORDS', true)).toBeNull()
})

// The parts are joined with underscores after empty ones are dropped, so user 12 and suffix 3 give
// DOC_SHARE_12_3, while a suffix of 0 adds nothing. A name without a dot is not looked up in the
// list of keys.
it.each<[string, Parameters<typeof $cache.setStorageSync>[2], string | null]>([
  ['Exam.EXAM_RULE_NEW', { suffix: 'ctj7' }, 'EXAM_RULE_NEW_ctj7'],
  ['User.DOC_SHARE', { isUser: true, suffix: 3 }, 'DOC_SHARE_12_3'],
  ['app_comm_info', { suffix: 0 }, 'app_comm_info'],
  [caches.Keys.Comm.PAY_TIP, {}, 'PAY_TIP'],
  ['Comm.BACK_URL', {}, null], // no such key
])('stores %s with %j as %s', (name, options, stored) => {
  $cache.setUserInfo({ userId: 12, token: 'mine' })
  // Taken after the login, so that the record with the user's entries does not count as new.
  const before = Object.keys(localStorage)
  $cache.setStorageSync(name, 'x', options)
  expect(Object.keys(localStorage).filter(key => !before.includes(key))).toEqual(stored ? [stored] : [])
  expect($cache.getStorageSync(name, options)).toBe(stored ? 'x' : '')
})

it('opens the login page if there is no login, but `isLogin` does not if only the token is missing', async () => {
  const opensLogin = vi.spyOn(loginHelper, 'uniPreLogin').mockResolvedValue()
  $cache.setUserInfo({ userId: 12, token: '' })
  expect(await $cache.isLogin(true)).toBe(false)
  // Waits for pending dynamic imports, so that a login page opened by mistake would be noticed by
  // the next check.
  await vi.dynamicImportSettled()
  expect(opensLogin).not.toHaveBeenCalled()

  expect($cache.isLoginSync(true)).toBe(false)
  $cache.loginOut()
  expect(await $cache.isLogin(true)).toBe(false)
  // The two calls come from isLoginSync with an empty token, and from isLogin after the logout has
  // removed the whole record.
  await vi.waitFor(() => expect(opensLogin).toHaveBeenCalledTimes(2))
})

// On site 50 the two values differ: clearing stores an empty region, which is not null, so the
// default for the whole country no longer applies.
it.each([
  [1, 'quanguo2', 'quanguo2'],
  [48, undefined, undefined],
  [50, 'quanguo2', undefined],
])('on site %i the region is at first %s, and %s when the user clears it', (siteId, atFirst, cleared) => {
  vi.spyOn(brand, 'examsBy', 'get').mockReturnValue(brandOf({ siteId, appName: '' }).examsBy)
  expect($cache.getProvince().code).toBe(atFirst)
  $cache.setProvince(null)
  expect($cache.getProvince().code).toBe(cleared)
})

it('stores when a channel brought the user for the first time, and the latest source', () => {
  vi.useFakeTimers({ now: new Date(2026, 0, 5, 7, 8, 9) })
  $cache.setChannelInfo({})
  vi.setSystemTime(new Date(2026, 1, 1))
  $cache.setChannelInfo({ source: 'poster', ofcid: 'c1' })
  vi.useRealTimers()
  const { jsonStr } = $cache.getStorageSync<{ jsonStr: string }>('Comm.CHANNEL_INFO') || { jsonStr: '' }
  // The text is compared exactly, so the order of the fields matters. The time is from the first
  // call, while source and channel come from the second.
  expect(jsonStr).toBe('{"downTime":"2026-01-05 07:08:09","source":"poster","highVersion":"1","installChannel":"c1"}')
})
