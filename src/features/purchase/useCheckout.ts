/*
 * Joins a basket with the user's coupon. The basket supplies the question that finds the coupons,
 * and the chosen coupon then feeds the saving, the bill and the amount to pay. When the user buys,
 * the same state becomes the order's data.
 */
import { computed, reactive } from 'vue'
import type { PayChannel } from '@/api/payChannels'
import { isRegionFirst } from '@/config/brand'
import { usePage } from '@/shell/page'
import type { Basket } from './baskets'
import { billOf, savingIn } from './baskets'
import { addUp } from './bill'
import { placeFields } from './buyerClass'
import { orderSource } from './placeOrder'
import type { CouponHabits } from './useCoupons'
import { useCoupons } from './useCoupons'
import type { PayInfo } from './usePay'

/** Calculates the bill and the order for a basket, with the user's coupon. */
export function useCheckout(basket: () => Basket | undefined, habits?: CouponHabits) {
  const { query } = usePage()
  const question = () => basket()?.couponQuestion
  const { coupon, refresh: refreshCoupons, settle: settleCoupons, ...found } = useCoupons(question, Number(query.couponId) || 0, habits)

  const saving = computed(() => savingIn(basket(), coupon.value))
  const bill = computed(() => billOf(basket(), coupon.value))
  const toPay = computed(() => addUp(bill.value).toPay)

  /** Waits for the coupons, which may lower the price. */
  async function payInfoFor(channel: PayChannel): Promise<PayInfo | undefined> {
    const shown = toPay.value
    // The shown price is read before this wait and the basket after it. With 9000 shown, a coupon
    // that lowers the price to 8000 sends 8000, while a rise to 9500 still sends 9000.
    await settleCoupons()
    const order = basket()?.order
    // Later spreads win: the basket's fields override the source and place fields, and the coupon
    // and channel override the basket's.
    return order && {
      ...order,
      orderData: {
        ...orderSource(query),
        ...isRegionFirst() && placeFields(),
        ...order.orderData,
        couponId: coupon.value?.couponId ?? '',
        payMethod: channel,
        payType: channel,
      },
      payPrice: Math.min(shown, toPay.value), // if the price has risen meanwhile, the service refuses the order
    }
  }

  return reactive({ ...found, coupon, saving, bill, toPay, payInfoFor, refreshCoupons, settleCoupons })
}

export type Checkout = ReturnType<typeof useCheckout>
