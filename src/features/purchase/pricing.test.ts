/*
 * Checks the price arithmetic with amounts in fen: conversions and rounding, the choice of a
 * coupon, the discounts for several items and the offers of customer service. The cases sit on
 * ties and limits, where a changed comparison shows first.
 */
import { expect, it } from 'vitest'
import type { SceneOffer, UserCoupon } from '@/api/coupon'
import { bestCoupon, couponSaving, inTenths, readTiers, savingOf, scenePrice, tierRate, tierTip, toFen } from './pricing'

const coupon = (couponId: number, value: string, worth: Partial<UserCoupon>): UserCoupon =>
  ({ couponId, couponName: '', couponType: { value, descp: '' }, minAmount: 0, expireTime: 0, ...worth })

const tenYuan = coupon(1, 'amount', { couponAmount: 1000 })
const tenYuanToo = coupon(2, 'amount', { couponAmount: 1000 })
/**
 * At 10000 fen this saves 1000, a tie with the ten yuan coupons. At 15000 fen it saves 1500 and
 * wins.
 */
const tenPercent = coupon(3, 'discount', { couponDiscount: 0.9 })
const gift = coupon(4, 'gift', { couponAmount: 9900 })

it.each([
  ['19.9 yuan in fen', toFen(19.9), 1990],
  ['19.9 yuan as text', toFen('19.90'), 1990],
  ['0.57 in tenths', inTenths(0.57), 5.7],
  ['10 % of 100 yuan', savingOf(10000, 0.9), 1000],
  ['10 % of 5 fen, rounded up from a half', savingOf(5, 0.9), 1],
  ['15 % of 99.99 yuan', savingOf(9999, 0.85), 1500],
])('calculates %s', (_, result, exact) => {
  // Compared exactly, because plain floating point drifts: 19.9 * 100 gives 1989.9999999999998.
  expect(result).toBe(exact)
})

it.each([
  ['a coupon for an amount if a discount saves the same', [tenPercent, tenYuan, tenYuanToo], 10000, 1],
  ['a discount if it saves more', [tenYuan, tenPercent], 15000, 3],
  ['no coupon of another kind', [gift], 15000, undefined],
])('chooses %s', (_, coupons, price, chosen) => {
  expect(bestCoupon(coupons, price)?.couponId).toBe(chosen)
})

it('a coupon never saves more than the price', () => {
  expect(couponSaving(tenYuan, 600)).toBe(600)
})

it('applies the discount of the highest tier that is reached', () => {
  const tiers = readTiers('{"discount":{"5":0.8,"2":0.9,"3":0.85}}')
  // One item reaches no tier and pays the full share 1. Four items lie between two tiers and get
  // the share for 3, which is 0.85.
  expect([1, 2, 4, 7].map(count => tierRate(tiers, count))).toEqual([1, 0.9, 0.85, 0.8])
  expect(tierTip(tiers, 'subject'))
    .toBe('*温馨提示：购买2科享9折，3科享8.5折，5科及以上享8折，购买多科不支持使用优惠券。')
  expect(tierTip(tiers.slice(1), 'subject')).toBe('')
})

it.each(['', 'soon', 'null', '{}'])('finds no tiers in the configuration "%s"', (configJson) => {
  expect(readTiers(configJson)).toEqual([])
})

/**
 * Both offers share a minimum of 10000 fen, which the order page includes and the detail page
 * excludes for amounts: there 10000 gives 0, but 10001 gives 8001. A percentage ignores the
 * minimum on the detail page, so 9900 becomes 9900 - 1980 = 7920.
 */
const twentyYuanOff: SceneOffer = { id: 1, type: 'amount', amount: 2000, minAmount: 10000 }
const twentyPercentOff: SceneOffer = { id: 2, type: 'discount', discount: 0.8, minAmount: 10000 }

it.each([
  ['order', twentyYuanOff, 10000, 8000],
  ['order', twentyYuanOff, 9999, 0],
  ['order', twentyPercentOff, 9900, 0],
  ['detail', twentyYuanOff, 10000, 0],
  ['detail', twentyYuanOff, 10001, 8001],
  ['detail', twentyPercentOff, 9900, 7920],
  ['order', { ...twentyYuanOff, minAmount: undefined }, 9900, 7900],
] as const)('on the %s page, the offer %o changes the price of %i fen to %i', (page, offer, price, offered) => {
  expect(scenePrice(offer, price, page)).toBe(offered)
})
