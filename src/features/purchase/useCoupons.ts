import { shallowRef } from 'vue'
import { Coupon } from '@/api'
import type { UserCoupon } from '@/api/coupon'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import { chooseCoupon } from './pricing'

/** What the coupons are for. */
export interface CouponQuestion {
  /** In fen. */
  productAmount: number
  /** 1 search card, 3 course, 6 bank, 12 package. */
  productType: 1 | 3 | 6 | 12
  productId?: number
  productIds?: number[]
  classIds?: (number | string)[]
  sortType?: 1
}

/** The coupons for a purchase, and the one in force: `wantedId` as soon as it comes, else the best. */
export function useCoupons(wantedId = 0) {
  const coupons = shallowRef<UserCoupon[]>([])
  const coupon = shallowRef<UserCoupon>()
  let run = 0

  /** Without a question no coupon counts. iOS has none. */
  async function load(question?: CouponQuestion) {
    const asked = ++run
    coupon.value = undefined
    const page = question && !$cache.getSystemInfo().isIos
      ? await $req.getData(Coupon.GET_USER_COUPONS, { isUsable: 'Y', pageNum: '1', pageSize: '10', ...question })
      : null
    if (asked !== run) return // for another purchase

    coupons.value = page?.datas ?? []
    coupon.value = chooseCoupon(coupons.value, question?.productAmount ?? 0, wantedId)
    if (coupon.value?.couponId === wantedId) wantedId = 0
  }

  return { coupons, coupon, load }
}
