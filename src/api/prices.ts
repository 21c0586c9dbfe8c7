/** The rules for prices, for the pages that show them and the service that charges them. Amounts are in whole fen. */
import type { UserCoupon } from './coupon'

/** Rounds, because 19.9 * 100 is not exactly 1990. A missing amount is 0. */
export const toFen = (yuan: number | string = 0) => Math.round(Number(yuan) * 100)
export const toYuan = (fen = 0) => fen / 100

/** A discount: from `count` items on, the buyer pays only the part `share` of their price. */
export interface Tier {
  count: number
  share: number
}

/** The amount that a buyer saves by paying only the part `share` of a price. Numbers like 0.57 are not exact, so both steps round. */
export const savingOf = (price: number, share: number) =>
  Math.round(price * (10_000 - Math.round(share * 10_000)) / 10_000)

/** The discounts for several items, the smallest number first. Empty if the configuration is missing or broken. */
export function readTiers(configJson = ''): Tier[] {
  try {
    const { discount } = JSON.parse(configJson)
    return Object.entries(discount).map(([count, share]) => ({ count: Number(count), share: Number(share) }))
  } catch {
    return []
  }
}

export const tierRate = (tiers: Tier[], count: number) => tiers.findLast(tier => tier.count <= count)?.share ?? 1

/** The terms of a group: `groupCount` buyers each pay only the part `discount` of the price. */
export interface GroupTerms {
  discount: number
  groupCount: number
}

/** The terms have no discount if the configuration is missing or broken. */
export function readGroupTerms(configJson = ''): GroupTerms {
  const none = { discount: 1, groupCount: 0 }
  try {
    const { discount, groupCount } = JSON.parse(configJson)
    return Number(discount) ? { discount: Number(discount), groupCount: Number(groupCount) || 1 } : none
  } catch {
    return none
  }
}

/** The amount that a coupon saves, at most the whole price. */
export function couponSaving({ couponType, couponDiscount, couponAmount = 0 }: UserCoupon, price: number) {
  const isShare = couponType.value === 'discount' && couponDiscount
  return Math.min(price, isShare ? savingOf(price, couponDiscount) : couponAmount)
}
