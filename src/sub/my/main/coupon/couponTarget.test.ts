/*
 * Checks which place a coupon leads to, depending on its product type, the user's exam and the
 * settings of the site.
 */
import { expect, it } from 'vitest'
import type { UserCoupon } from '@/api/coupon'
import { mineBrandOf } from '@/config/mineBrand'
import { siteConfig } from '@/config/siteConfig'
import { couponTarget } from './couponTarget'

const EXAM = { tid: 1011 }

// "8," counts as a single product and opens its page, while "8,9" leads to a list. Type 12 and a
// missing type both take the default branch, where the brand's settings decide.
it.each([
  [{ couponProductType: 3, couponProductIds: '8,' }, EXAM, {}, 'detail?ids=8&couponId=5'],
  [{ couponProductType: 3, couponProductIds: '8,9', couponProductClass: '101' }, EXAM, {}, 'courseList?typeId=101'],
  [{ couponProductType: 4, couponProductIds: '8,9' }, EXAM, {}, 'packageList'],
  [{ couponProductType: 6 }, EXAM, {}, 'orderPayNew?orderType=Exam'],
  [{ couponProductType: 6 }, null, {}, 'subjectAll'],
  [{ couponProductType: 12 }, EXAM, {}, 'tkIndex'],
  [{ couponProductType: 12 }, EXAM, { siteId: 50 }, 'firstOffer'],
  [{ couponProductType: 12 }, null, { siteId: 50 }, 'brandHome'],
  [{ couponProductType: 6 }, null, { appId: 166736 }, 'brandHome'],
  [{}, EXAM, { appId: 166736 }, 'subjectPackage'],
  [{}, null, { appId: 166666 }, 'subjectAll'],
])('the coupon %o of a user with the exam %o and the settings %o leads to %s', (coupon, exam, settings, place) => {
  const target = couponTarget({ couponId: 5, ...coupon } as UserCoupon, exam, mineBrandOf({ ...siteConfig, ...settings }))
  // For pages only the last part of the path is compared, with its query; other targets are
  // compared by their kind.
  expect(target.kind === 'page' ? target.address.split('/').at(-1) : target.kind).toBe(place)
})
