import { computed, proxyRefs, ref, shallowRef, watch } from 'vue'
import { User } from '@/api'
import type { SceneOffer } from '@/api/coupon'
import { shopBrand } from '@/config/shopBrand'
import { onLoad, usePage } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import { route } from '@/utils/comm/core/route'
import type { Basket } from './baskets'
import { scenePrice } from './pricing'
import type { Checkout } from './useCheckout'

/** Time in ms to wait for the lower price. After that, the page only offers the normal price. */
const PATIENCE = 2000

/** The lower price that customer service gives to users without a coupon. `sceneId` is 2 for courses, 3 for banks, 4 for packages. */
export function useServicePrice(
  sceneId: number | undefined,
  basket: () => Basket | undefined,
  checkout: Checkout,
  page: 'order' | 'detail' = 'order',
) {
  const { after } = usePage()
  /** Null if there is no offer, `undefined` while that is not known. */
  const offer = shallowRef<SceneOffer | null>()

  onLoad(async () => {
    const hasNone = !sceneId || (page === 'order' && !shopBrand.hasServicePrice) || $cache.getSystemInfo().isIos
    const offers = hasNone ? null : await $req.getData(User.GET_COUPONS_BY_SCENE, { sceneId })
    if (offer.value === undefined) offer.value = offers?.[0] ?? null
  })

  /** In fen. 0 if there is no lower price. */
  const price = computed(() => checkout.hasNoCoupon ? scenePrice(offer.value ?? undefined, basket()?.couponQuestion?.productAmount ?? 0, page) : 0)

  /** Whether the page knows if there is a lower price, and so which buttons to show. Until then, no button can be tapped. */
  const isSettled = ref(false)
  const isKnown = () => offer.value === null || (!!basket() && (!basket()!.couponQuestion || (!!offer.value && checkout.isAnswered)))
  watch(isKnown, known => isSettled.value ||= known)
  watch(() => !!basket(), () => after(PATIENCE, () => {
    if (!isSettled.value) offer.value = null
  }), { once: true })

  function ask() {
    checkout.expectNewCoupon() // customer service gives the lower price as a coupon
    void route.wxContact({ ...basket()!.enquiry!, stype: sceneId!, area: $cache.getProvince().code || 'quanguo' })
  }

  return proxyRefs({ price, isSettled, ask })
}
