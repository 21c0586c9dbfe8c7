import type { CouponQuestion } from '@/composables/useCoupons'
import type { OrderInfo } from '@/composables/placeOrder'
import type { BillLine } from '@/utils/exam/bill'

/** What is chosen of the products on the order page. */
export interface Basket {
  lines: BillLine[]
  /** Which coupons are for it; missing where none count. */
  couponQuestion?: CouponQuestion
  /** The order for it, to which the page adds coupon and payment. */
  order: Omit<OrderInfo, 'orderData'> & { orderData?: object }
}
