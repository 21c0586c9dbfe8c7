import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { Common, Exam, GAME } from '@/api'
import type { BankVisit, News } from '@/features/bank/useBankVisit'
import type { ExamClass } from '@/utils/cache/records'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import { route } from '@/utils/comm/core/route'
import TabPopups from './TabPopups.vue'

enableAutoUnmount(afterEach)
beforeEach(() => localStorage.clear())
afterEach(() => vi.useRealTimers())

const visit = (sid: number, userId?: number, news: News = 'show'): BankVisit =>
  ({ examClass: { sid, tid: sid * 10 + 1 } as ExamClass, province: {}, provinceCode: '', userId, news: new Set([news]) })

const picture = (txt: string, more = {}) => ({ imgUrl: `${txt}.png`, txt, isOpen: 1, isShow: 1, ...more })

/** `replies` has the replies by endpoint, and those of `GET_BY_CODE` by the code in the request. */
async function open(first: BankVisit, replies: Record<string, unknown>) {
  vi.spyOn($req, 'getData').mockImplementation(async (path, ask) => replies[path === Common.GET_BY_CODE ? String(ask) : path] ?? null)
  const tab = mount(TabPopups, { props: { visit: first } })
  await flushPromises()
  return {
    tab,
    shown: () => tab.findAll('button:not(.close)').map(button => button.attributes('aria-label')),
    tap: (name: string) => tab.get(`[aria-label="${name}"]`).trigger('click').then(flushPromises),
    come: (next: BankVisit) => tab.setProps({ visit: next }).then(flushPromises),
  }
}

it.each([
  ['the first picture that is open and meant for the exam', [picture('a', { isOpen: 0 }), picture('b', { sid: [201] }), picture('c')], 7, ['c']],
  ['nothing if the user has bought the package', [picture('a', { packId: 1 })], 7, []],
  ['a package to logged-out users', [picture('a', { packId: 1 })], undefined, ['a']],
])('promotes %s', async (_, pictures, userId, expected) => {
  const { shown } = await open(visit(101, userId), { thz_homeAdv: pictures, [Exam.BUYED_AREA]: true })
  expect(shown()).toEqual(expected)
})

it('shows the game before the promotion, and the promotion again only for another exam', async () => {
  const { shown, tap, come } = await open(visit(101), { thz_homeAdv: [picture('promotion')], jfc_homeAdvImg: [picture('game')] })
  expect(shown()).toEqual(['game'])
  await tap('关闭')
  expect(shown()).toEqual(['promotion'])
  await tap('关闭')
  await come(visit(101))
  expect(shown()).toEqual([])
  await come(visit(201, undefined, 'subject'))
  expect(shown()).toEqual(['promotion'])
})

it('shows an open level game once a day, and keeps it open if the user has to log in first', async () => {
  const toUrl = vi.spyOn(route, 'toUrl')
  vi.spyOn($cache, 'isLoginSync').mockReturnValue(false)
  const replies = { jfc_homeAdvImg: [picture('game', { type: 'levelGame', isLogin: 1 })], [GAME.DETAIL]: { id: 1, isValid: 0 } }
  const { tab, shown, tap, come } = await open(visit(101), replies)
  const refresh = () => come(visit(101, undefined, 'refresh'))
  expect(shown()).toEqual([])

  replies[GAME.DETAIL] = { id: 1, isValid: 1 }
  await refresh()
  await tap('game')
  expect([shown(), tab.emitted('game'), toUrl.mock.calls]).toEqual([['game'], [[true]], []])
  expect($cache.getStorageSync('Comm.CHANNEL_INFO')).toMatchObject({ installChannel: expect.stringMatching(/^\w{10}$/) })

  await tap('关闭')
  await refresh()
  expect(shown()).toEqual([])
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 25 * 60 * 60 * 1000 })
  await refresh()
  expect(shown()).toEqual(['game'])
})

it('offers pushed coupons once for each exam, but again after a failed claim', async () => {
  vi.spyOn($req, 'post').mockResolvedValue({ resultCode: 'fails', resultMsg: '' })
  const { shown, tap, come } = await open(visit(101, 7), { jfc_pushCoupon: [picture('a')], [Exam.QUERY_INFO_SEND_USERS]: [{ id: 1 }] })
  await tap('a')
  await tap('关闭')
  await come(visit(101, 7))
  expect(shown()).toEqual(['a'])

  await tap('关闭')
  await come(visit(101, 8))
  expect(shown()).toEqual([])
  await come(visit(201, 8, 'subject'))
  expect(shown()).toEqual(['a'])
})
