/*
 * Sends the window events of taps and arriving messages, and checks which page `route` opens or
 * which notification `push` creates. A fake clock steps through the delays before a page opens and
 * before the client id is asked for again.
 */
import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest'
import type { PushMessage } from '@/shell/push'
import { push } from '@/shell/push'
import { $cache } from '@/utils/cache/userCache'
import { route } from '@/utils/comm/core/route'
import { pushHelper } from './pushHelper'

const ORDERS = '/sub/my/main/myOrder/myOrder'

const arrive = (event: 'click' | 'receive', detail: PushMessage) =>
  dispatchEvent(new CustomEvent(`phonepush-${event}`, { detail }))

beforeAll(() => pushHelper.initPush())
beforeEach(() => void vi.useFakeTimers())
afterEach(() => vi.useRealTimers())

// A text is parsed as it is before it is decoded, so `A%26B` keeps its encoding; decoding first
// would turn it into `A&B`.
it.each([
  ['a record', { pageUrl: ORDERS }, ORDERS],
  ['an encoded text without the first slash', encodeURIComponent(`{"pageUrl":"${ORDERS.slice(1)}"}`), ORDERS],
  ['a text whose address is encoded', `{"pageUrl":"${ORDERS}?key=A%26B"}`, `${ORDERS}?key=A%26B`],
  ['a text without an address', '今日打卡', '/pages/main/main/index/index'],
  ['nothing', undefined, '/pages/main/main/index/index'],
])('opens the page that a tapped notification names in %s', (_, payload, page) => {
  const toUrl = vi.spyOn(route, 'toUrl').mockReturnValue()
  // This tap would open its page at 1000 ms. The second tap at 900 ms clears that timer and starts
  // its own, which ends at 1900 ms.
  arrive('click', { payload: { pageUrl: '/overtaken' } })
  vi.advanceTimersByTime(900)
  arrive('click', { payload })
  vi.advanceTimersByTime(1000)
  expect(toUrl.mock.calls).toEqual([[page]])
})

it.each<[string, boolean, PushMessage, unknown[] | undefined]>([
  ['Android', false, { title: '题海舟', payload: { content: '开考了' } }, ['开考了', { content: '开考了' }, { title: '题海舟' }]],
  ['Android, without a text', false, { payload: {} }, undefined],
  ['iOS', true, { type: 'receive', title: '题海舟' }, ['您有一条新的消息，请前往查看。', '', { title: '题海舟', cover: true }]],
  ['iOS, shown by the system', true, { type: 'receive', aps: {}, payload: { content: '开考了' } }, undefined],
])('shows a message that arrives while the app runs: %s', (_, isIos, message, shown) => {
  vi.spyOn($cache, 'getSystemInfo').mockReturnValue({ ...$cache.getSystemInfo(), isIos })
  const createMessage = vi.spyOn(push, 'createMessage').mockReturnValue()
  arrive('receive', message)
  expect(createMessage.mock.calls).toEqual(shown ? [shown] : [])
})

it('asks for a client id at most six times, and never again when it has one', async () => {
  localStorage.clear()
  const clientInfo = vi.spyOn(push, 'clientInfo').mockResolvedValue({})
  pushHelper.initPush()
  await vi.advanceTimersByTimeAsync(60_000)
  // One first request and the five in `retriesLeft`, a second apart, fit well into the 60 seconds.
  expect(clientInfo).toHaveBeenCalledTimes(6)

  clientInfo.mockResolvedValue({ clientid: 'phone 1' })
  pushHelper.initPush()
  await vi.advanceTimersByTimeAsync(0)
  expect($cache.getStorageSync('Comm.PUSH_CLIENT_ID')).toBe('phone 1')
  // Returns at the stored id before it asks, so the count stays at seven: six without an id and
  // one with it.
  pushHelper.initPush()
  expect(clientInfo).toHaveBeenCalledTimes(7)
})
