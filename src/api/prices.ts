/** The rules for prices, one home for the pages that show them and the service that charges them. Amounts are whole fen. */
import type { UserCoupon } from './coupon'

/** Amounts are reckoned in whole fen: a hundred times 19.9 yuan is no whole number. One that a service leaves out is 0. */
export const toFen = (yuan: number | string = 0) => Math.round(Number(yuan) * 100)
export const toYuan = (fen = 0) => fen / 100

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

/** So many buyers together each pay only this share of the price. */
export interface GroupTerms {
  discount: number
  groupCount: number
}

/** No discount when the configuration is missing or broken. */
export function readGroupTerms(configJson = ''): GroupTerms {
  const none = { discount: 1, groupCount: 0 }
  try {
    const { discount, groupCount } = JSON.parse(configJson)
    return Number(discount) ? { discount: Number(discount), groupCount: Number(groupCount) || 1 } : none
  } catch {
    return none
  }
}

/** Never more than the price, so that nothing below 0 is left to pay. */
export function couponSaving({ couponType, couponDiscount, couponAmount = 0 }: UserCoupon, price: number) {
  const isShare = couponType.value === 'discount' && couponDiscount
  return Math.min(price, isShare ? savingOf(price, couponDiscount) : couponAmount)
}
