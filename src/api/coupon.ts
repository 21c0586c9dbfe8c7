import type { Fields } from './endpoint'
import { endpoint, pagedEndpoint } from './endpoint'

/** A coupon of the user. Amounts are in fen. A discount is the part of the price that is still paid: 0.8 means 20 % off. */
export interface UserCoupon {
  couponId: number
  couponName: string
  /** "amount" and "discount"; other kinds exist. */
  couponType: { value: string, descp: string }
  couponAmount?: number
  couponDiscount?: number
  minAmount: number
  /** Milliseconds or a date text. */
  expireTime: number | string
  /** The kind of product for which the coupon is valid: 1 search card, 3 course, 6 bank, 12 package. */
  couponProductType?: number
  /** Ids of the products and of the classes of products for which the coupon is valid, joined by ",". */
  couponProductIds?: string
  couponProductClass?: string
  /** The conditions of the coupon, one line each. */
  limitRules?: string[]
  /** "used": the coupon was already used. */
  status?: string
  /** Whether the coupon can be used now. */
  usable?: boolean
}

/** A lower price that customer service gives; amounts in fen. */
export interface SceneOffer {
  id: number
  type: 'amount' | 'discount'
  discount?: number
  amount?: number
  minAmount?: number
}

/** A coupon that product pages offer. */
export interface CouponOffer {
  id: number
  /** The kind of product for which the coupon is valid: "vipbuy", "course" or "package". */
  type: string
  /** The lowest price of a product, in yuan, for which the coupon is offered. */
  price?: number | string
  title: string
  name: string
}

/** The user's coupons. */
export const Coupon = {
  GET_USER_COUPONS: pagedEndpoint<Fields, UserCoupon>('user/coupon/getUserCoupons'),
  CHECK_SHOW_USER_COUPON: endpoint<{ couponId: number }, boolean>('user/coupon/checkShowUserCoupon'),
}
