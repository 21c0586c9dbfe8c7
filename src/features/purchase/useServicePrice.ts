import { computed, proxyRefs, ref, shallowRef, watch } from 'vue'
import { User } from '@/api'
import type { SceneOffer } from '@/api/coupon'
import { shopBrand } from '@/config/shopBrand'
import { onLoad, onShow, usePage } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import { route } from '@/utils/comm/core/route'
import type { Basket } from './baskets'
import { scenePrice } from './pricing'
import type { Checkout } from './useCheckout'

/** Who has waited for so long buys without it. */
const PATIENCE = 2000

/** The lower price that customer service gives to who has no coupon, in its scene: 2 courses, 3 banks, 4 packages. */
export function useServicePrice(
  sceneId: number | undefined,
  basket: () => Basket | undefined,
  checkout: Checkout,
  page: 'order' | 'detail' = 'order',
) {
  const { after } = usePage()
  /** Null where there is none. */
  const offer = shallowRef<SceneOffer | null>()
  let hasAsked = false

  onLoad(async () => {
    const hasNone = !sceneId || (page === 'order' && !shopBrand.hasServicePrice) || $cache.getSystemInfo().isIos
    const offers = hasNone ? null : await $req.getData(User.GET_COUPONS_BY_SCENE, { sceneId })
    if (offer.value === undefined) offer.value = offers?.[0] ?? null
  })

  /** In fen; 0 where there is none. */
  const price = computed(() => checkout.hasNoCoupon ? scenePrice(offer.value ?? undefined, basket()?.couponQuestion?.productAmount ?? 0, page) : 0)

  /** It is known whether there is a second price, and so which buttons there are. Until then none can be tapped. */
  const isSettled = ref(false)
  const isKnown = () => offer.value === null || (!!basket() && (!basket()!.couponQuestion || (!!offer.value && checkout.isAnswered)))
  watch(isKnown, known => isSettled.value ||= known)
  watch(() => !!basket(), () => after(PATIENCE, () => {
    if (!isSettled.value) offer.value = null
  }), { once: true })

  function ask() {
    hasAsked = true
    void route.wxContact({ ...basket()!.enquiry!, stype: sceneId!, area: $cache.getProvince().code || 'quanguo' })
  }

  onShow(() => { // customer service gives its price as a coupon
    if (hasAsked) void checkout.refreshCoupons()
    hasAsked = false
  })

  return proxyRefs({ price, isSettled, ask })
}
