import { computed, proxyRefs, shallowRef } from 'vue'
import { User } from '@/api'
import type { SceneOffer } from '@/api/coupon'
import { shopBrand } from '@/config/shopBrand'
import { onLoad, onShow } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import { route } from '@/utils/comm/core/route'
import type { Basket } from './baskets'
import { scenePrice } from './pricing'
import type { Checkout } from './useCheckout'

/** The lower price that customer service gives to who has no coupon, in its scene: 2 courses, 3 banks, 4 packages. */
export function useServicePrice(
  sceneId: number | undefined,
  basket: () => Basket | undefined,
  checkout: Checkout,
  page: 'order' | 'detail' = 'order',
) {
  const offer = shallowRef<SceneOffer>()
  let hasAsked = false

  onLoad(async () => {
    if (!sceneId || (page === 'order' && !shopBrand.hasServicePrice) || $cache.getSystemInfo().isIos) return
    offer.value = (await $req.getData(User.GET_COUPONS_BY_SCENE, { sceneId }))?.[0]
  })

  /** In fen; 0 where there is none. */
  const price = computed(() => checkout.hasNoCoupon ? scenePrice(offer.value, basket()?.couponQuestion?.productAmount ?? 0, page) : 0)

  function ask() {
    hasAsked = true
    void route.wxContact({ ...basket()!.enquiry!, stype: sceneId!, area: $cache.getProvince().code || 'quanguo' })
  }

  onShow(() => { // customer service gives its price as a coupon
    if (hasAsked) void checkout.refreshCoupons()
    hasAsked = false
  })

  return proxyRefs({ price, ask })
}
