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

/** The purchase for which coupons are requested. */
export interface CouponQuestion {
  /** In fen. */
  productAmount: number
  /** 1 search card, 3 course, 4 combo, 6 bank, 12 package. */
  productType: 1 | 3 | 4 | 6 | 12
  productId?: number
  productIds?: number[]
  classIds?: number[] | string
  sortType?: 1
  /** Coupons can also be used on iOS, where users pay with coins. */
  isAlsoOnIos?: boolean
}

export interface CouponHabits {
  /** Keeps the coupon from the page's address for later choices on the page too, not only for the first one that it fits. */
  keepsWanted?: boolean
  /** If set, no coupons are requested without a login: "none" means that visitors have no coupons, "unknown" leaves it open. */
  visitorsHave?: 'none' | 'unknown'
  /** Requests the coupons again each time the page shows, except after a payment. */
  asksAtEveryShow?: boolean
}

const NONE = 0

/**
 * The user's coupons for a purchase, and the coupon that the purchase uses: the user's choice, otherwise the best one. The
 * coupon with `wantedId` is chosen as soon as the service returns it. The choice of a coupon, or of none, ends when another
 * user logs in or another product is chosen. Without a question there are no coupons, and on iOS only with `isAlsoOnIos`.
 */
export function useCoupons(question: () => CouponQuestion | undefined, wantedId = NONE, habits: CouponHabits = {}) {
  const { keepsWanted, visitorsHave, asksAtEveryShow } = habits
  const coupons = shallowRef<UserCoupon[]>([])
  const chosenId = shallowRef<number>()
  /** Whether it is known that the user has no coupon for the purchase. */
  const hasNoCoupon = shallowRef(false)
  /** The last purchase, as JSON text, for which the user had no coupon. */
  const couponlessPurchase = shallowRef('')
  let ownerId = currentBuyerId()
  /** Whether the first request for coupons has ended, also if it has failed. */
  const isAnswered = shallowRef(false)
  /** The login token with which the coupons were last requested; missing after a failure. */
  let askedWith: string | undefined
  const asking = latestOnly()
  /** The last request for coupons. */
  let request: Promise<void> | undefined

  const coupon = computed({
    get: () => chosenId.value === undefined
      ? bestCoupon(coupons.value, question()?.productAmount ?? 0)
      : coupons.value.find(({ couponId }) => couponId === chosenId.value),
    set(chosen) {
      chosenId.value = chosen?.couponId ?? NONE
      wantedId = NONE
    },
  })

  /** Keeps the known coupons until the service returns new ones, so that a failure or an expired login does not raise the price. */
  async function ask() {
    const { isAlsoOnIos, ...asked } = question() ?? {}
    const login = $cache.getUserInfo()?.token
    if (!question() || ($cache.getSystemInfo().isIos && !isAlsoOnIos)) return
    if (!login && (visitorsHave === 'unknown' || coupons.value.length > 0)) return

    const isOvertaken = asking.begin()
    askedWith = login
    const page = !login && visitorsHave === 'none'
      ? { datas: [] }
      : await $req.getData(Coupon.GET_USER_COUPONS, { isUsable: 'Y', pageNum: '1', pageSize: '10', ...asked })
    if (isOvertaken()) return request // callers also wait for the later request

    isAnswered.value = true
    if (!page) return void (askedWith = undefined)

    coupons.value = page.datas ?? []
    hasNoCoupon.value = coupons.value.length === 0
    if (hasNoCoupon.value) couponlessPurchase.value = JSON.stringify(asked)
    if (!keepsWanted && coupon.value?.couponId === wantedId) wantedId = NONE
  }

  const refresh = () => request = ask()

  /** Waits for the coupons, and requests them again if the last request has failed, or was sent without a login. */
  const settle = () => askedWith ? request : refresh()

  /** Requests the coupons again when the page shows the next time. */
  const expectNewCoupon = () => void (askedWith = undefined)

  function startAfresh() {
    asking.drop()
    askedWith = undefined
    coupons.value = []
    hasNoCoupon.value &&= !!question() // unchanged until the reply, because the page's buttons depend on it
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

  return { coupons, coupon, hasNoCoupon, couponlessPurchase, isAnswered, refresh, settle, expectNewCoupon }
}
