/*
 * Runs recharges against a mocked store and mocked service replies, with fake timers that skip the
 * waits between checks. The first table does a single recharge and counts the status checks. The
 * second lets a paid recharge end without booked coins, changes the replies and sometimes the
 * user, then recharges again to see whether the kept receipt is sent or a new purchase is made.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { Order, Xuebi } from '@/api'
import { requestPayment } from '@/shell/coinStore'
import { $cache } from '@/utils/cache/userCache'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'
import { useRecharge } from './useRecharge'

vi.mock('@/shell/coinStore')
// `isTop` must be true, or `buy` would stop after placing the order. `after` uses the faked
// `setTimeout`, so the pauses between checks pass at once.
vi.mock('@/shell/page', () => ({ usePage: () => ({ isTop: () => true, after: (ms: number, action: () => void) => setTimeout(action, ms) }) }))

beforeEach(() => {
  vi.useFakeTimers()
  localStorage.clear()
})
afterEach(() => void vi.useRealTimers())

const PACKAGE = { id: 1, price: 600, code: 'coins.6' }
const BOUGHT = { code: 'SUCCESS', data: { transactionId: '1', receiptData: 'a+b' } } as const

it.each([
  ['does not check a recharge that the user has cancelled in the store', { code: 'CANCELLED' } as const, Infinity, { checks: 0, isBooked: false, isTold: false }],
  ['checks again until the coins are booked', BOUGHT, 3, { checks: 3, isBooked: true, isTold: false }],
  ['shows an error if the coins are not booked after nine checks', BOUGHT, Infinity, { checks: 9, isBooked: false, isTold: true }],
])('%s', async (_, result, bookedAt, expected) => {
  const seen = { checks: 0, isBooked: false, isTold: false }
  vi.mocked(requestPayment).mockResolvedValue(result)
  vi.spyOn(layer, 'showModal').mockImplementation(async () => seen.isTold = true)
  // With `bookedAt` 3, checks 1 and 2 answer PAYING and check 3 answers PAYED. `Infinity` never
  // books, so the loop ends at its limit of nine.
  vi.spyOn($req, 'post').mockImplementation(async path => ({
    resultCode: 'SUCCESS',
    resultMsg: '',
    model: path === Order.GET_ORDER_STATUS ? { status: ++seen.checks < bookedAt ? 'PAYING' : 'PAYED' } : { orderId: 1, orderNo: 'A' },
  }))

  const { busy, run } = useRecharge(() => seen.isBooked = true)
  // Not awaited, because the promise can only resolve once the next line has moved the timers on.
  void run(PACKAGE)
  await vi.runAllTimersAsync()
  expect(seen).toEqual(expected)
  expect(busy.value).toBe(false)
})

it.each([
  ['sends the same receipt if the connection was lost before the reply', Xuebi.CALL_BACK, 'fails', 1, PACKAGE, 1],
  ['sends the same receipt if the connection was lost during the checks', Order.GET_ORDER_STATUS, 'fails', 1, PACKAGE, 1],
  ['sends the same receipt if the page has only been opened', Xuebi.CALL_BACK, 'fails', 1, undefined, 1],
  ['buys if the service has refused the receipt', Xuebi.CALL_BACK, 'RECEIPT_ERROR', 1, PACKAGE, 2],
  ['buys if the service has accepted the receipt', Order.GET_ORDER_STATUS, 'SUCCESS', 1, PACKAGE, 2],
  ['buys if another user has logged in', Xuebi.CALL_BACK, 'fails', 2, PACKAGE, 2],
])('after a payment whose coins were not booked, %s', async (_, failing, resultCode, nextUser, wanted, timesBought) => {
  const buy = vi.mocked(requestPayment).mockReset().mockResolvedValue(BOUGHT)
  const tell = vi.spyOn(layer, 'showModal').mockReset().mockResolvedValue(true)
  const onBooked = vi.fn()
  // The mocked `post` reads `answer` and `status` at each call, so changing them later gives the
  // second run other replies.
  let answer = resultCode
  let status = 'PAYING'
  // Compares the end of the path, because `send` puts the pay host before `Xuebi.CALL_BACK`.
  vi.spyOn($req, 'post').mockImplementation(async path => ({
    resultCode: path.endsWith(failing) ? answer : 'SUCCESS',
    resultMsg: '',
    model: path === Order.GET_ORDER_STATUS ? { status } : { orderId: 1, orderNo: 'A' },
  }))

  $cache.setUserInfo({ token: 'mine', userId: 1 })
  void useRecharge(onBooked).run(PACKAGE)
  await vi.runAllTimersAsync()
  // Whether the receipt is unanswered, refused or accepted, the first run buys once, shows one
  // message and books nothing.
  expect([buy, tell, onBooked].map(({ mock }) => mock.calls.length)).toEqual([1, 1, 0])

  answer = 'SUCCESS'
  status = 'PAYED'
  // The name of the record contains the user id, so user 2 does not find the receipt of user 1 and
  // has to buy.
  $cache.setUserInfo({ token: 'mine', userId: nextUser })
  void useRecharge(onBooked).run(wanted)
  await vi.runAllTimersAsync()
  // The second run ends as booked, so the number of messages stays at 1. With `wanted` undefined,
  // only a kept receipt can lead to the booking.
  expect([buy, tell, onBooked].map(({ mock }) => mock.calls.length)).toEqual([timesBought, 1, 1])
})
