import { computed, reactive } from 'vue'
import type { PayChannel } from '@/api/orders'
import { usePage } from '@/shell/page'
import type { BillLine } from './bill'
import { addUp } from './bill'
import { orderSource } from './placeOrder'
import { couponSaving } from './pricing'
import type { CouponQuestion } from './useCoupons'
import { useCoupons } from './useCoupons'
import type { PayInfo } from './usePay'

/** What is chosen of the products of a purchase page. */
export interface Basket {
  lines: BillLine[]
  /** Which coupons are for it; missing where none count. */
  couponQuestion?: CouponQuestion
  /** The order for it, to which the checkout adds source, coupon, channel and price. */
  order: Omit<PayInfo, 'orderData' | 'payPrice'> & { orderData?: object }
}

/** From the basket of a page to its bill and its order, by way of the buyer's coupons. */
export function useCheckout(basket: () => Basket | undefined) {
  const { query } = usePage()
  const question = () => basket()?.couponQuestion
  const { coupons, coupon, refresh: refreshCoupons } = useCoupons(question, Number(query.couponId) || 0)

  const saving = computed(() => coupon.value ? couponSaving(coupon.value, question()?.productAmount ?? 0) : 0)
  const bill = computed<BillLine[]>(() => [
    ...basket()?.lines ?? [],
    ...saving.value > 0 ? [{ name: '优惠券', price: -saving.value }] : [],
  ])

  function payInfoFor(channel: PayChannel): PayInfo | undefined {
    const order = basket()?.order
    return order && {
      ...order,
      orderData: {
        ...orderSource(query),
        ...order.orderData,
        couponId: coupon.value?.couponId ?? '',
        payMethod: channel,
        payType: channel,
      },
      payPrice: addUp(bill.value).toPay,
    }
  }

  return reactive({ coupons, coupon, saving, bill, payInfoFor, refreshCoupons })
}

export type Checkout = ReturnType<typeof useCheckout>
