/** The rules for prices, one home for the pages that show them and the service that charges them. Amounts are whole fen. */
import type { UserCoupon } from './coupon'

/** From so many items on, the buyer pays only this share of their price. */
export interface Tier {
  count: number
  share: number
}

/** What a buyer saves who pays only a share, which has no exact value as a number either. */
export const savingOf = (price: number, share: number) =>
  Math.round(price * (10_000 - Math.round(share * 10_000)) / 10_000)

/** The discounts for several items, fewest first; none when the configuration is missing or broken. */
export function readTiers(configJson = ''): Tier[] {
  try {
    const { discount } = JSON.parse(configJson)
    return Object.entries(discount).map(([count, share]) => ({ count: Number(count), share: Number(share) }))
  } catch {
    return []
  }
}

export const tierRate = (tiers: Tier[], count: number) => tiers.findLast(tier => tier.count <= count)?.share ?? 1

/** Never more than the price, so that nothing below 0 is left to pay. */
export function couponSaving({ couponType, couponDiscount, couponAmount = 0 }: UserCoupon, price: number) {
  const isShare = couponType.value === 'discount' && couponDiscount
  return Math.min(price, isShare ? savingOf(price, couponDiscount) : couponAmount)
}
