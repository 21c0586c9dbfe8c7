import { Coupon, User } from '@/api'
import type { Call } from '../answer'
import { answer, refuse } from '../answer'
import { couponOffers } from '../content/coupons'

const hasClaimed = (couponId: number, { user, state }: Call) =>
  state.claimedCoupons.some(claimed => claimed.uid === user.uid && claimed.couponId === couponId)

answer(Coupon.CHECK_SHOW_USER_COUPON, ({ couponId }, call) => !hasClaimed(couponId, call))

/** False for who has the coupon already. */
answer(User.GET_COUPON, ({ couponId }, call) => {
  if (!couponOffers.some(({ id }) => id === couponId)) refuse('COUPON_ERROR', '优惠券不存在或已下架')
  if (hasClaimed(couponId, call)) return false

  call.state.claimedCoupons.push({ uid: call.user.uid, couponId, addTime: Date.now() })
  return true
})
