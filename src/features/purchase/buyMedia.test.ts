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

/** The gate on a page whose dialog always gets the same answer. */
function openGate({ answer = 'cancel' as DialogAnswer, centerAskId = 0 } = {}) {
  let gate!: SearchGate
  const page = defineComponent(() => {
    hostDialog({ ask: async () => answer })
    gate = useSearchGate()
    return () => h(buyMedia, { centerAskId })
  })
  const box = mount(page, { global: { provide: { [PAGE as symbol]: new PageLife('/page') }, mocks: { $view } } })
  const tap = (name: string) => box.findAll('button')
    .find(button => [button.text(), button.attributes('aria-label')].includes(name))!.trigger('click')
  return { gate, box, tap }
}

const serverAnswers = (reply: Partial<Envelope>) =>
  vi.spyOn($req, 'post').mockResolvedValue({ resultCode: 'SUCCESS', resultMsg: '', ...reply })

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

it('tells the cost before it lets the user go on', async () => {
  rights(true, true)
  const { gate, box, tap } = openGate()
  const goesOn = gate.mediaSearch('PHOTO')
  await flushPromises()
  expect(box.findAll('p').map(line => line.text())).toEqual(['拍单题每次将消耗2个搜题次数', '拍整页每次将消耗5个搜题次数'])

  await tap('我知道了')
  expect(await goesOn).toBe(true)
})

it('keeps the wish for no more tips, for this action alone', async () => {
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
  await tap('不再提醒')
  await tap('我知道了')
  void gate.showAskTip('VOICE')
  await flushPromises()
  expect(box.find('[role=dialog]').exists()).toBe(true)
})

it('offers a card only for what the user has no right to', async () => {
  rights(true, false)
  const { gate } = openGate({ answer: 'confirm' })
  expect(await gate.mediaSearch('VOICE', { sourcePage: 'tkIndex' })).toBe(false)
  expect(toUrl).toHaveBeenCalledWith(`${ORDER}0&sourcePage=tkIndex`)
  expect(await gate.mediaSearch('PHOTO', { skipTip: true })).toBe(true)
})

it.each<[string, DialogAnswer, boolean, string[]]>([
  ['the order page with the question', 'confirm', false, [`${ORDER}7`]],
  ['nothing for who declines', 'cancel', false, []],
  ['the card page of brands that have one', 'confirm', true, ['/sub/souti/main/askMember/askMember?centerAskId=7']],
])('opens %s', async (_, answer, hasCardPage, pages) => {
  vi.spyOn(brand, 'hasCardPage', 'get').mockReturnValue(hasCardPage)
  rights(false, false)
  await openGate({ answer, centerAskId: 7 }).gate.mediaSearch('PHOTO', { sourcePage: hasCardPage ? 'tkIndex' : undefined })
  await flushPromises()
  expect(toUrl.mock.calls.flat()).toEqual(pages)
})

it('stops without a reply, and without a login asks for that alone', async () => {
  const post = serverAnswers({ resultCode: 'fails' })
  expect(await openGate().gate.mediaSearch('VOICE')).toBe(false)
  expect(notice.text).toBe('抱歉，系统繁忙，请稍后再试')

  post.mockClear()
  $cache.loginOut()
  expect(await openGate().gate.mediaSearch('VOICE')).toBe(false)
  await vi.waitFor(() => expect(toUrl).toHaveBeenCalledWith(brand.loginPage, { isPreRep: false }))
  expect(post).not.toHaveBeenCalled()
})

it('drops a second tap, but not what goes on after the question for the microphone', async () => {
  const post = rights(true, true)
  const { gate } = openGate()
  void gate.mediaSearch('VOICE')
  expect(await gate.mediaSearch('VOICE')).toBe(false)
  expect(post).toHaveBeenCalledTimes(1)
  expect(await gate.mediaSearch('VOICE', { skipTip: true })).toBe(true)
})
