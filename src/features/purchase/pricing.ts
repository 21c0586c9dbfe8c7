import type { SceneOffer, UserCoupon } from '@/api/coupon'
import type { Tier } from '@/api/prices'
import { couponSaving, savingOf, toYuan } from '@/api/prices'
import { toFixed } from '@/utils/comm/core/numbers'
import { $view } from '@/utils/comm/core/view'

export * from '@/api/prices'

/** The amount as the app shows it, on iOS in coins. Empty for 0. */
export const priceText = (fen: number) => $view.getPriceUnit(toYuan(fen))

/** The share of the price that the user pays, as shops write it before "折": 0.85 becomes 8.5. */
export const inTenths = (share = 1) => toFixed(share * 10, 2)

const TIP_WORDS = {
  subject: { each: '科享', more: '科及以上享', many: '多科' },
  course: { each: '个享', more: '个及以上享', many: '多个' },
}

/** A tip that lists the first three discounts for several items. It is empty if there are fewer. */
export function tierTip(tiers: Tier[], item: keyof typeof TIP_WORDS) {
  if (tiers.length < 3) return ''

  const { each, more, many } = TIP_WORDS[item]
  const offers = tiers.slice(0, 3).map(({ count, share }, at) => `${count}${at < 2 ? each : more}${inTenths(share)}折`)
  return `*温馨提示：购买${offers.join('，')}，购买${many}不支持使用优惠券。`
}

/**
 * The coupon that saves most. If several save the same, an amount is preferred to a discount, then the first one in the list.
 * Coupons of other kinds are only used if the user chooses them.
 */
export const bestCoupon = (coupons: UserCoupon[], price: number): UserCoupon | undefined => ['amount', 'discount']
  .flatMap(kind => coupons.filter(({ couponType }) => couponType.value === kind))
  .filter(coupon => couponSaving(coupon, price) > 0)
  .toSorted((one, other) => couponSaving(other, price) - couponSaving(one, price))[0]

/**
 * The price with the offer of customer service, or 0 without an offer. On order pages, the price must reach the minimum of the
 * offer. On detail pages, only offers of an amount have a minimum, and the price must be above it.
 */
export function scenePrice(offer: SceneOffer | undefined, price: number, page: 'order' | 'detail' = 'order') {
  if (!offer?.id) return 0

  const { type, discount = 1, amount = 0, minAmount = 0 } = offer
  const isOffered = page === 'order' ? price >= minAmount : type === 'discount' || price > minAmount
  if (!isOffered) return 0
  return type === 'discount' ? price - savingOf(price, discount) : Math.max(0, price - amount)
}
