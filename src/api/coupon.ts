import type { Fields } from './endpoint'
import { endpoint, pagedEndpoint } from './endpoint'

/** Amounts are in fen, a discount is the share of the price that is paid. */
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
  /** The kind of product that it is for: 1 search card, 3 course, 6 bank, 12 package. */
  couponProductType?: number
  /** The products and the classes of products that it is limited to, joined by ",". */
  couponProductIds?: string
  couponProductClass?: string
  /** A line each. */
  limitRules?: string[]
  /** "used" when it is spent. */
  status?: string
  /** It can be spent now. */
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
  /** The kind of product that it is for: "vipbuy", "course" or "package". */
  type: string
  /** The least price, in yuan, from which on it is offered. */
  price?: number | string
  title: string
  name: string
}

/** The user's coupons. */
export const Coupon = {
  GET_USER_COUPONS: pagedEndpoint<Fields, UserCoupon>('user/coupon/getUserCoupons'),
  CHECK_SHOW_USER_COUPON: endpoint<{ couponId: number }, boolean>('user/coupon/checkShowUserCoupon'),
}
