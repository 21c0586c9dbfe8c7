/*
 * Mounts the sharing prompt against mocked requests and checks when it appears. `open` returns the
 * requested paths, the visibility and the emitted events as one object, so a test can compare a
 * whole outcome at once. Login and exam class come from the real cache, which is refilled before
 * each test.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { Exam, User } from '@/api'
import { brand } from '@/config/brand'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import { $view } from '@/utils/comm/core/view'
import uniLimitShare from './uniLimitShare.vue'

/**
 * The reply to all paths but `User.AREA_LIST`. The code `lnzt` is not listed here, and the prompt
 * is expected to stay hidden for it, as for `limit: false`.
 */
const MODES = [{ code: 'znct', limit: true }, { code: 'mnsj', limit: false }]

enableAutoUnmount(afterEach)

beforeEach(() => {
  localStorage.clear()
  $cache.setUserInfo({ token: 't' })
  $cache.setExamClass({ sid: 101, tids: [{ id: 1011, code: '', name: '', shortName: '', classPath: '', xcounts: 0 }] })
})

/**
 * The spy must exist before the component is mounted, so that requests sent on mounting reach it.
 */
async function open(examCode: string, banks: { tclassId: number }[] | null) {
  const getData = vi.spyOn($req, 'getData').mockImplementation(async path => path === User.AREA_LIST ? banks : MODES)
  const prompt = mount(uniLimitShare, { props: { examCode }, global: { mocks: { $view } } })
  await flushPromises()
  return { asked: getData.mock.calls.map(([path]) => path), isShown: prompt.find('aside').exists(), told: prompt.emitted('showShare') }
}

it.each([
  ['znct', [], true],
  ['znct', null, true],
  ['znct', [{ tclassId: 2011 }], true],
  ['mnsj', [], false],
  ['lnzt', [], false],
])('for the practice %s and a user with the banks %j, the prompt is shown: %s', async (examCode, banks, isShown) => {
  const prompt = await open(examCode, banks)
  expect(prompt.isShown).toBe(isShown)
  // `[[]]` stands for exactly one event without arguments.
  expect(prompt.told).toEqual(isShown ? [[]] : undefined)
  expect(prompt.asked).toEqual([User.AREA_LIST, Exam.GET_NEW_MODELS])
})

// 1011 is the subject in the cached class and 101 its exam. Owning either one ends the check after
// the first request.
it.each([1011, 101])('does not load the practices for a user who owns the bank %i', async (tclassId) => {
  expect(await open('znct', [{ tclassId }])).toEqual({ asked: [User.AREA_LIST], isShown: false, told: undefined })
})

it('sends no request without a login, or on a brand without the prompt', async () => {
  const silent = { asked: [], isShown: false, told: undefined }
  vi.spyOn(brand, 'hasLimitPrompt', 'get').mockReturnValue(false)
  expect(await open('znct', [])).toEqual(silent)

  // Brings back the real `hasLimitPrompt`, so that only the missing login can keep the second
  // prompt silent.
  vi.restoreAllMocks()
  $cache.loginOut()
  expect(await open('znct', [])).toEqual(silent)
})
