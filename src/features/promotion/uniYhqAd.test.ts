/*
 * Checks which coupon the popup picks for a product, and how it reacts to the replies to a claim.
 * `open` mocks the requests, mounts the popup and calls its `show` method, since the tests need it
 * loaded before they look at it or tap the claim button. The brand object and the notice are
 * shared by the tests, so they are set again before each one.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { Coupon, User } from '@/api'
import type { Envelope } from '@/api/endpoint'
import type { Brand } from '@/config/brand'
import { brand } from '@/config/brand'
import { notice } from '@/shell/notice'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import { $view } from '@/utils/comm/core/view'
import uniYhqAd from './uniYhqAd.vue'

const CARD: Brand['couponOffer'] = { code: 'card', isPicture: false }
/**
 * The price is text here but a number in the props, so 99 has to match '99'.
 */
const OFFERS = [
  { id: 1, type: 'course', title: '9折', name: '' },
  { id: 2, type: 'vipbuy', price: '99', title: '立减20元', name: '' },
]

enableAutoUnmount(afterEach)

beforeEach(() => {
  brand.couponOffer = CARD
  notice.text = ''
  vi.spyOn($cache, 'isLoginSync').mockReturnValue(true)
})
afterEach(() => {
  brand.couponOffer = undefined
})

/**
 * `isUsable` answers the check for the picture offer; other paths get the list of coupons.
 * `transition: false` turns off the default stub of the test library, so the real transition is
 * rendered.
 */
async function open(props: object, isUsable = true) {
  vi.spyOn($req, 'getData').mockImplementation(async path => path === Coupon.CHECK_SHOW_USER_COUPON ? isUsable : OFFERS)
  const popup = mount(uniYhqAd, { props, global: { mocks: { $view }, stubs: { transition: false } } })
  await popup.vm.show()
  await flushPromises()
  return popup
}

// A `vipbuy` coupon needs the same price: 99 matches, while 98 or no price shows nothing. The
// course coupon has no price and matches by type alone. With `isPicture`, the title is a fixed
// text, and `isUsable` decides whether it appears.
it.each<[object, Brand['couponOffer'], boolean, string | undefined]>([
  [{ type: 'vipbuy', price: 99 }, CARD, true, '立减20元'],
  [{ type: 'vipbuy', price: 98 }, CARD, true, undefined],
  [{ type: 'vipbuy' }, CARD, true, undefined],
  [{ type: 'course' }, CARD, true, '9折'],
  [{}, CARD, true, undefined],
  [{ type: 'course' }, undefined, true, undefined],
  [{ type: 'course' }, { ...CARD!, isPicture: true }, true, '专属优惠券'],
  [{ type: 'course' }, { ...CARD!, isPicture: true }, false, undefined],
])('for the product %o and the brand\'s offer %o (usable: %s), shows %s', async (props, couponOffer, isUsable, title) => {
  brand.couponOffer = couponOffer
  const popup = await open(props, isUsable)
  expect(popup.find('h2, strong').exists() ? popup.get('h2, strong').text() : undefined).toBe(title)
})

// Each reply is laid over a successful envelope. `model: false` is thus a request that succeeded
// without giving a coupon, and the popup stays open, as it does after errors.
it.each<[Partial<Envelope>, string, boolean]>([
  [{ model: true }, '领取成功', true],
  [{ model: false }, '你已领取过该优惠券', false],
  [{ resultCode: 'COUPON_ERROR', resultMsg: '优惠券已下架' }, '优惠券已下架', false],
  [{ resultCode: 'fails' }, '系统繁忙，请重试', false],
])('after the reply %o to a claim, shows "%s"', async (reply, toast, isClaimed) => {
  const post = vi.spyOn($req, 'post').mockResolvedValue({ resultCode: 'SUCCESS', resultMsg: '', ...reply })
  const popup = await open({ type: 'course' })
  await popup.get('.claim').trigger('click')
  await flushPromises()
  expect(post).toHaveBeenCalledWith(User.GET_COUPON, { couponId: 1 })
  expect(notice.text).toBe(toast)
  expect(popup.emitted('yhqComplete')?.length).toBe(isClaimed ? 1 : undefined)
  expect(popup.find('h2').exists()).toBe(!isClaimed)
})

it('asks logged-out users to log in before they can claim the coupon', async () => {
  const post = vi.spyOn($req, 'post')
  const popup = await open({ type: 'course' })
  // The login ends only after the popup has opened, so the claim itself has to check it again.
  vi.mocked($cache.isLoginSync).mockReturnValue(false)
  await popup.get('.claim').trigger('click')
  expect($cache.isLoginSync).toHaveBeenLastCalledWith(true)
  expect(post).not.toHaveBeenCalled()
})
