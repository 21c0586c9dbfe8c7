/*
 * Lets a user claim coupons and lists those already held. A claim is a row in
 * `state.claimedCoupons`, which `hasClaimed` looks for before another is added. Both claiming and
 * asking about a claim read `call.user`, so they are refused without a login, while the list is
 * merely empty.
 */
import { Coupon, User } from '@/api'
import type { Call } from '../answer'
import { answer, refuse } from '../answer'
import { couponOffers, sceneOffers } from '../content/coupons'
import { couponsOf } from '../coupons'
import { pageOf } from '../paging'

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

/** Those that fit a purchase, or all. Who is logged out has none. */
answer(Coupon.GET_USER_COUPONS, ({ isUsable, productType, productAmount, pageNum, pageSize }, { visitor, state }) => {
  const coupons = visitor ? couponsOf(visitor, state) : []
  // A coupon with a `minAmount` of 1000 fits an amount of 1000 but not 999. Without `isUsable` the
  // type and amount are ignored.
  const wanted = isUsable === 'Y'
    ? coupons.filter(coupon => coupon.usable && coupon.couponProductType === Number(productType) && coupon.minAmount <= productAmount)
    : coupons
  return pageOf(wanted, Number(pageNum), Number(pageSize))
})

answer(User.GET_COUPONS_BY_SCENE, ({ sceneId }) => sceneId in sceneOffers ? [sceneOffers[sceneId]] : [])
