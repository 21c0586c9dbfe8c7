import { computed, shallowRef, watch } from 'vue'
import { Coupon } from '@/api'
import type { UserCoupon } from '@/api/coupon'
import { latestOnly } from '@/composables/latestOnly'
import { onShow } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'
import { globalData } from '@/utils/comm/core/globalData'
import { $req } from '@/utils/comm/core/request'
import { bestCoupon } from './pricing'
import { currentBuyerId } from './purchase'

/** What the coupons are for. */
export interface CouponQuestion {
  /** In fen. */
  productAmount: number
  /** 1 search card, 3 course, 4 combo, 6 bank, 12 package. */
  productType: 1 | 3 | 4 | 6 | 12
  productId?: number
  productIds?: number[]
  classIds?: number[] | string
  sortType?: 1
  /** They count also where coins pay. */
  isAlsoOnIos?: boolean
}

export interface CouponHabits {
  /** The wanted coupon counts for whatever the buyer turns to, and not only for the first thing that it fits. */
  keepsWanted?: boolean
  /** The service is not asked for who is logged out: they count as having none, or it stays unknown. */
  visitorsHave?: 'none' | 'unknown'
  /** They are asked for again at each return to the page, unless that is from paying. */
  asksAtEveryShow?: boolean
}

const NONE = 0

/**
 * The coupons for a purchase, and the one in force: the one that the buyer has chosen, else the best. `wantedId` counts
 * as chosen as soon as it comes. A choice, also of none, holds until another buyer comes or something else is bought.
 * Without a question no coupon counts; iOS has none, unless the question says so.
 */
export function useCoupons(question: () => CouponQuestion | undefined, wantedId = NONE, habits: CouponHabits = {}) {
  const { keepsWanted, visitorsHave, asksAtEveryShow } = habits
  const coupons = shallowRef<UserCoupon[]>([])
  const chosenId = shallowRef<number>()
  /** The service has said that none fits. */
  const hasNoCoupon = shallowRef(false)
  let ownerId = currentBuyerId()
  /** It has answered, or failed to. */
  const isAnswered = shallowRef(false)
  /** The login with which the coupons were last asked for; none after a failure. */
  let askedWith: string | undefined
  const asking = latestOnly()

  const coupon = computed({
    get: () => chosenId.value === undefined
      ? bestCoupon(coupons.value, question()?.productAmount ?? 0)
      : coupons.value.find(({ couponId }) => couponId === chosenId.value),
    set(chosen) {
      chosenId.value = chosen?.couponId ?? NONE
      wantedId = NONE
    },
  })

  /** What is known stays until the service says otherwise, so that a failure or an expired login raises no price. */
  async function refresh() {
    const { isAlsoOnIos, ...asked } = question() ?? {}
    const login = $cache.getUserInfo()?.token
    if (!question() || ($cache.getSystemInfo().isIos && !isAlsoOnIos)) return
    if (!login && (visitorsHave === 'unknown' || coupons.value.length > 0)) return

    const isOvertaken = asking.begin()
    askedWith = login
    const page = !login && visitorsHave === 'none'
      ? { datas: [] }
      : await $req.getData(Coupon.GET_USER_COUPONS, { isUsable: 'Y', pageNum: '1', pageSize: '10', ...asked })
    if (isOvertaken()) return

    isAnswered.value = true
    if (!page) return void (askedWith = undefined)

    coupons.value = page.datas ?? []
    hasNoCoupon.value = coupons.value.length === 0
    if (!keepsWanted && coupon.value?.couponId === wantedId) wantedId = NONE
  }

  function startAfresh() {
    asking.drop()
    askedWith = undefined
    coupons.value = []
    hasNoCoupon.value &&= !!question() // until the answer, so that no button changes with each thing that is tapped
    chosenId.value = wantedId || undefined
    void refresh()
  }

  watch(() => JSON.stringify(question()), startAfresh, { immediate: true })

  onShow(() => {
    const user = $cache.getUserInfo()
    const asksAgain = asksAtEveryShow && !globalData.goPay
    if (!user?.token || (user.token === askedWith && !asksAgain)) return

    const isAnother = user.userId !== ownerId
    if (isAnother && ownerId && keepsWanted) wantedId = NONE
    ownerId = user.userId
    if (isAnother) startAfresh()
    else void refresh()
  })

  return { coupons, coupon, hasNoCoupon, isAnswered, refresh }
}
