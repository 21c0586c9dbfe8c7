/*
 * Decides where a coupon leads, from its product type, the exam of the user and two settings of
 * the brand. Cards, courses, combos and coins depend on the coupon alone. Bank coupons and all
 * remaining types also need the exam and the brand, and `homeOf` is the fallback for the latter.
 * Nothing is opened here; the caller gets a description of the target.
 */
import type { UserCoupon } from '@/api/coupon'
import type { MineBrand } from '@/config/mineBrand'
import { Pages } from '@/config/pages'
import { addQuery } from '@/shell/address'
import type { ExamClass } from '@/utils/cache/records'

/** The kinds of products, as numbered in `couponProductType`. */
export const CouponFor = { card: 1, course: 3, combo: 4, coins: 5, bank: 6, package: 12 } as const

/** The place where a coupon can be used. Only "page" has its address already. */
export type CouponTarget =
  | { kind: 'page', address: string }
  | { kind: 'firstOffer', areaType: 'tiku' | 'group' }
  | { kind: 'searchCard' | 'subjectPackage' | 'brandHome' }

type Standing = Pick<ExamClass, 'tid'> | null
type Ways = Pick<MineBrand, 'couponHome' | 'couponsToOffers'>

const page = (path: string, query = {}): CouponTarget => ({ kind: 'page', address: addQuery(path, query) })

/**
 * Returns the id if the list holds exactly one. Empty parts are ignored, so "8," gives "8", while
 * "8,9" and a missing list give undefined.
 */
function theOnly(joined = '') {
  const ids = joined.split(',').filter(Boolean)
  return ids.length === 1 ? ids[0] : undefined
}

/**
 * The order of the checks matters: a "package" brand reaches the second line only if the exam has
 * no `tid`, and then falls back to the brand's home.
 */
function homeOf(exam: Standing, { couponHome }: Ways): CouponTarget {
  if (couponHome === 'package' && exam?.tid) return { kind: 'subjectPackage' }
  if (couponHome === 'package' || couponHome === 'brand' || (couponHome === 'brandWithExam' && exam)) return { kind: 'brandHome' }
  return page(exam ? Pages.BANK_HOME : Pages.CATALOGUE)
}

/** Returns the place where a user who studies `exam` can use the coupon. */
export function couponTarget(coupon: UserCoupon, exam: Standing, ways: Ways): CouponTarget {
  // A coupon without a type gets 0, which matches no case and so ends in the default branch.
  const { couponId, couponProductType: kind = 0 } = coupon
  const productId = theOnly(coupon.couponProductIds)
  const typeId = theOnly(coupon.couponProductClass)
  const opensOffer = ways.couponsToOffers.includes(kind)

  switch (kind) {
    case CouponFor.card:
      return { kind: 'searchCard' }
    case CouponFor.course:
      // With several products or none, the list opens instead, narrowed to a class only if the
      // coupon names exactly one.
      return productId ? page(Pages.COURSE, { ids: productId, couponId }) : page(Pages.COURSES, { typeId })
    case CouponFor.combo:
      return productId ? page(Pages.COMBO, { id: productId, couponId }) : page(Pages.PACKAGES, { typeId })
    case CouponFor.coins:
      return page(Pages.COINS, { couponId })
    case CouponFor.bank:
      // Without an exam there is no bank to buy, so the user is sent on before `opensOffer` is
      // looked at.
      if (!exam) return ways.couponHome === 'package' ? { kind: 'brandHome' } : page(Pages.CATALOGUE)
      return opensOffer ? { kind: 'firstOffer', areaType: 'tiku' } : page(Pages.MEMBERSHIP, { orderType: 'Exam' })
    default:
      // Packages need the exam's `tid` as well; without it even a brand that opens offers falls
      // back to `homeOf`.
      return opensOffer && exam?.tid ? { kind: 'firstOffer', areaType: 'group' } : homeOf(exam, ways)
  }
}
