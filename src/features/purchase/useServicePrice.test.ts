/*
 * Mounts a small component around `useServicePrice` and a real `useCheckout`, and delays the
 * service's replies by fake timers. The tests move the clock to see when the page settles and
 * which price it then offers.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { defineComponent, shallowRef } from 'vue'
import { Coupon, User } from '@/api'
import { PAGE, PageLife } from '@/shell/page'
import { $req } from '@/utils/comm/core/request'
import type { Basket } from './baskets'
import { courseBasket } from './baskets'
import { useCheckout } from './useCheckout'
import { useServicePrice } from './useServicePrice'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/** Opens the order page of a course for ¥199. `delays` are the times in ms until coupons and the offer of customer service arrive. */
async function openPage(delays: Partial<Record<string, number>>) {
  const replies = { [Coupon.GET_USER_COUPONS]: { datas: [] }, [User.GET_COUPONS_BY_SCENE]: [{ id: 42, type: 'discount', discount: 0.95, minAmount: 0 }] }
  // Even a delay of 0 needs a timer, so no reply arrives before a test advances the clock.
  vi.spyOn($req, 'getData').mockImplementation(path =>
    new Promise(resolve => setTimeout(resolve, delays[path] ?? 0, replies[path as keyof typeof replies])))
  const life = new PageLife('/order')
  const basket = shallowRef<Basket>()
  let service!: ReturnType<typeof useServicePrice>
  mount(defineComponent(() => {
    service = useServicePrice(2, () => basket.value, useCheckout(() => basket.value))
    return () => null
  }), { global: { provide: { [PAGE as symbol]: life } } })
  // Loading comes after mounting, because the component's setup registers the load callback.
  life.load()
  // The two seconds of patience start when the basket appears, not when the page loads.
  basket.value = courseBasket({ courses: [{ id: 1, name: '精讲班', price: 199 }] })
  await flushPromises()
  return service
}

it.each([
  ['coupons', Coupon.GET_USER_COUPONS],
  ['the offer of customer service', User.GET_COUPONS_BY_SCENE],
])('waits at most two seconds for %s, and then changes no button that can be tapped', async (_, slow) => {
  const service = await openPage({ [slow]: 5000 })
  // 1900 ms is just short of the limit of 2000 ms, which the next 100 ms reach.
  await vi.advanceTimersByTimeAsync(1900)
  expect(service.isSettled).toBe(false)
  await vi.advanceTimersByTimeAsync(100)
  expect(service.isSettled).toBe(true)
  // The slow reply arrives now, but the offer was set to null at the limit and stays null. This
  // also drops an offer that had come in time while the coupons were late.
  await vi.advanceTimersByTimeAsync(5000)
  expect(service.price).toBe(0)
})

it('shows the lower price if both replies arrive in time', async () => {
  const service = await openPage({ [Coupon.GET_USER_COUPONS]: 1000 })
  await vi.advanceTimersByTimeAsync(5000)
  // ¥199 is 19900 fen, and 19900 × 0.95 = 18905.
  expect([service.isSettled, service.price]).toEqual([true, 18905])
})
