import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { Order } from '@/api'
import { requestPayment } from '@/shell/coinStore'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'
import { useRecharge } from './useRecharge'

vi.mock('@/shell/coinStore')
vi.mock('@/shell/page', () => ({ usePage: () => ({ isTop: () => true, after: (ms: number, action: () => void) => setTimeout(action, ms) }) }))

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

const BOUGHT = { code: 'SUCCESS', data: { transactionId: '1', receiptData: 'a+b' } } as const

it.each([
  ['does not check a recharge that the user has cancelled in the store', { code: 'CANCELLED' } as const, Infinity, { checks: 0, isBooked: false, isTold: false }],
  ['checks again until the coins are booked', BOUGHT, 3, { checks: 3, isBooked: true, isTold: false }],
  ['shows an error if the coins are not booked after nine checks', BOUGHT, Infinity, { checks: 9, isBooked: false, isTold: true }],
])('%s', async (_, result, bookedAt, expected) => {
  const seen = { checks: 0, isBooked: false, isTold: false }
  vi.mocked(requestPayment).mockResolvedValue(result)
  vi.spyOn(layer, 'showModal').mockImplementation(async () => seen.isTold = true)
  vi.spyOn($req, 'post').mockImplementation(async path => ({
    resultCode: 'SUCCESS',
    resultMsg: '',
    model: path === Order.GET_ORDER_STATUS ? { status: ++seen.checks < bookedAt ? 'PAYING' : 'PAYED' } : { orderId: 1, orderNo: 'A' },
  }))

  const { busy, run } = useRecharge(() => seen.isBooked = true)
  void run({ id: 1, price: 600, code: 'coins.6' })
  await vi.runAllTimersAsync()
  expect(seen).toEqual(expected)
  expect(busy.value).toBe(false)
})
