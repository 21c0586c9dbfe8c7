/*
 * Runs the search gate together with the component that shows its tips, inside a small page that
 * answers the card dialog at once. A test starts an action on the gate, taps buttons in the
 * rendered tip and then checks whether the action may continue. Requests and navigation are
 * mocked, while the login and the remembered choices live in the real cache, so the storage is
 * emptied before each test.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { defineComponent, h } from 'vue'
import type { Envelope } from '@/api/endpoint'
import { hostDialog } from '@/composables/useDialog'
import { brand } from '@/config/brand'
import { notice } from '@/shell/notice'
import { PAGE, PageLife } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'
import type { DialogAnswer } from '@/utils/comm/core/dialog'
import { $req } from '@/utils/comm/core/request'
import { route } from '@/utils/comm/core/route'
import { $view } from '@/utils/comm/core/view'
import buyMedia from './buyMedia.vue'
import type { SearchGate } from './useSearchGate'
import { useSearchGate } from './useSearchGate'

const ORDER = '/sub/main/main/orderPay/orderPay?orderType=Ask&centerAskId='

const toUrl = vi.fn<typeof route.toUrl>()

/** Opens a page with the gate, whose dialog always gets the same answer. */
function openGate({ answer = 'cancel' as DialogAnswer, centerAskId = 0 } = {}) {
  // Assigned while the page is mounted, because the gate has to be created in a component's setup,
  // here after the dialog host.
  let gate!: SearchGate
  const page = defineComponent(() => {
    hostDialog({ ask: async () => answer })
    gate = useSearchGate()
    return () => h(buyMedia, { centerAskId })
  })
  const box = mount(page, { global: { provide: { [PAGE as symbol]: new PageLife('/page') }, mocks: { $view } } })
  // Finds a button by its text or its label for screen readers. A missing button makes the test
  // fail here.
  const tap = (name: string) => box.findAll('button')
    .find(button => [button.text(), button.attributes('aria-label')].includes(name))!.trigger('click')
  return { gate, box, tap }
}

const serverAnswers = (reply: Partial<Envelope>) =>
  vi.spyOn($req, 'post').mockResolvedValue({ resultCode: 'SUCCESS', resultMsg: '', ...reply })

/**
 * The service sends the rights as text, so 'false' must not pass as a true value.
 */
const rights = (canPhotoSearch: boolean, canVoiceSearch: boolean) =>
  serverAnswers({ extraInfoMap: { canPhotoSearch: String(canPhotoSearch), canVoiceSearch: String(canVoiceSearch) } })

enableAutoUnmount(afterEach)

beforeEach(() => {
  localStorage.clear()
  toUrl.mockClear()
  vi.spyOn(route, 'toUrl').mockImplementation(toUrl)
  notice.text = ''
  $cache.setUserInfo({ token: 'mine' })
})

it('shows the cost before the user can continue', async () => {
  rights(true, true)
  const { gate, box, tap } = openGate()
  // Not awaited yet: the promise stays open until the user answers the tip.
  const goesOn = gate.mediaSearch('PHOTO')
  await flushPromises()
  expect(box.findAll('p').map(line => line.text())).toEqual(['拍单题每次将消耗2个搜题次数', '拍整页每次将消耗5个搜题次数'])

  await tap('我知道了')
  expect(await goesOn).toBe(true)
})

// The choice is kept even if the tip is closed, which still stops the current action. The next
// `ASK` then passes without a tip, while `VOICE` has its own setting and shows one.
it('remembers for each action that the user wants no more tips', async () => {
  const { gate, box, tap } = openGate()
  const first = gate.showAskTip('ASK')
  await flushPromises()
  await tap('不再提醒')
  await tap('关闭')
  expect(await first).toBe(false)
  expect(await gate.showAskTip('ASK')).toBe(true)

  void gate.showAskTip('VOICE')
  await flushPromises()
  expect(box.text()).toContain('语音搜题每次将消耗2个搜题次数')
  await tap('不再提醒')
  // The second tap takes the choice back, so the tip has to appear again.
  await tap('不再提醒')
  await tap('我知道了')
  void gate.showAskTip('VOICE')
  await flushPromises()
  expect(box.find('[role=dialog]').exists()).toBe(true)
})

it('offers a search card only for actions that the user has no right to', async () => {
  rights(true, false)
  const { gate } = openGate({ answer: 'confirm' })
  expect(await gate.mediaSearch('VOICE', { sourcePage: 'tkIndex' })).toBe(false)
  // The 0 is the `centerAskId` that `openGate` passes by default.
  expect(toUrl).toHaveBeenCalledWith(`${ORDER}0&sourcePage=tkIndex`)
  expect(await gate.mediaSearch('PHOTO', { skipTip: true })).toBe(true)
})

// With a card page, the address carries only the question, although a `sourcePage` is given.
// Without one, an undefined `sourcePage` leaves no trace in the order address.
it.each<[string, DialogAnswer, boolean, string[]]>([
  ['the order page with the question', 'confirm', false, [`${ORDER}7`]],
  ['no page if the user declines', 'cancel', false, []],
  ['the card page if the brand has one', 'confirm', true, ['/sub/souti/main/askMember/askMember?centerAskId=7']],
])('opens %s', async (_, answer, hasCardPage, pages) => {
  vi.spyOn(brand, 'hasCardPage', 'get').mockReturnValue(hasCardPage)
  rights(false, false)
  await openGate({ answer, centerAskId: 7 }).gate.mediaSearch('PHOTO', { sourcePage: hasCardPage ? 'tkIndex' : undefined })
  await flushPromises()
  expect(toUrl.mock.calls.flat()).toEqual(pages)
})

it('stops if the request fails, and only asks for a login if the user is logged out', async () => {
  const post = serverAnswers({ resultCode: 'fails' })
  expect(await openGate().gate.mediaSearch('VOICE')).toBe(false)
  expect(notice.text).toBe('抱歉，系统繁忙，请稍后再试')

  // Drops the calls of the first half, so that the last check counts only those made after the
  // logout.
  post.mockClear()
  $cache.loginOut()
  expect(await openGate().gate.mediaSearch('VOICE')).toBe(false)
  await vi.waitFor(() => expect(toUrl).toHaveBeenCalledWith(brand.loginPage, { isPreRep: false }))
  expect(post).not.toHaveBeenCalled()
})

// The first call is still waiting for its tip, so the second returns false without another
// request. A call with `skipTip` has to get through even then, since it continues an action
// already begun.
it('ignores a second tap, but not the call that continues after the question about the microphone', async () => {
  const post = rights(true, true)
  const { gate } = openGate()
  void gate.mediaSearch('VOICE')
  expect(await gate.mediaSearch('VOICE')).toBe(false)
  expect(post).toHaveBeenCalledTimes(1)
  expect(await gate.mediaSearch('VOICE', { skipTip: true })).toBe(true)
})
