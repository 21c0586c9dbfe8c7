/** Users whose study package ends soon get a coupon for the next one. */
import { Exam } from '@/api'
import { answer } from '../../http/answer'
import { DAY } from '../../time'
import { couponsOf, giveCoupon } from '../purchase/coupons'
import { rightsTo } from '../purchase/rights'
import { packagesFor } from './packages'

/**
 * In milliseconds, as it is added to `Date.now()`.
 */
const NEAR_END = 7 * DAY
const RENEWAL_COUPON = 32

answer(Exam.TRY_TIP, ({ tclassId }, { user, db }) => {
  const packages = packagesFor(Number(tclassId))
  const running = rightsTo('package', user, db).filter(({ productId }) => packages.some(({ id }) => id === productId))
  // An empty answer means no tip. One package that runs for more than seven days is enough to hold
  // it back.
  if (running.length === 0 || running.some(({ until }) => until > Date.now() + NEAR_END)) return {}

  // The coupon is given before the lookup, so that a new one is found too. One that is no longer
  // usable ends without a tip.
  giveCoupon(RENEWAL_COUPON, user, db)
  const coupon = couponsOf(user, db).find(({ couponId, usable }) => couponId === RENEWAL_COUPON && usable)
  if (!coupon) return {}

  // Suggests the first package whose price reaches the coupon's minimum.
  return { areaName: running[0].name, couponName: coupon.couponName, buyAreaId: packages.find(({ price }) => price >= coupon.minAmount)?.id }
})
