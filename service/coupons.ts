import type { UserCoupon } from '@/api/coupon'
import { couponSaving } from '@/api/prices'
import { refuse } from './answer'
import { coupons } from './content/coupons'
import type { OrderLine, Person, State } from './state'
import { DAY } from './time'

/** From the day on which somebody gets it. */
const COUPON_LASTS = 30 * DAY

/** What somebody has, spent and expired ones too. */
export const couponsOf = ({ uid }: Person, { claimedCoupons, orders }: State): UserCoupon[] => claimedCoupons
  .filter(claimed => claimed.uid === uid)
  .flatMap(({ couponId, addTime }) => coupons.filter(coupon => coupon.couponId === couponId).map((coupon) => {
    const expireTime = addTime + COUPON_LASTS
    const isSpent = orders.some(order => order.uid === uid && order.couponId === couponId && order.payTime)
    return {
      ...coupon,
      expireTime: new Date(expireTime).toLocaleString('sv'), // 2026-05-01 09:03:07
      status: isSpent ? 'used' : 'normal',
      usable: !isSpent && expireTime > Date.now(),
    }
  }))

const PRODUCT_TYPES: Record<OrderLine['kind'], number> = { card: 1, bank: 6 }

/** What a coupon takes off an order. It is worth something on the one item of its kind: several void it. */
export function savingWith(couponId: number, lines: OrderLine[], person: Person, state: State): number {
  const coupon = couponsOf(person, state).find(coupon => coupon.couponId === couponId)
  const items = lines.filter(({ kind }) => PRODUCT_TYPES[kind] === coupon?.couponProductType)
  if (!coupon?.usable || items.length !== 1 || items[0].price < coupon.minAmount) {
    refuse('COUPON_ERROR', '优惠券不可用，请重新选择')
  }
  return couponSaving(coupon, items[0].price)
}
