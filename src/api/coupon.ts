import { endpoint } from './endpoint'

/** The user's coupons. */
export const Coupon = {
  GET_USER_COUPONS: endpoint('user/coupon/getUserCoupons'),
  CHECK_SHOW_USER_COUPON: endpoint<{ couponId: number }, boolean>('user/coupon/checkShowUserCoupon'),
}
