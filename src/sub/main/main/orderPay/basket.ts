import type { BillLine } from '@/features/purchase/bill'
import type { OrderInfo } from '@/features/purchase/placeOrder'
import type { CouponQuestion } from '@/features/purchase/useCoupons'

/** What is chosen of the products on the order page. */
export interface Basket {
  lines: BillLine[]
  /** Which coupons are for it; missing where none count. */
  couponQuestion?: CouponQuestion
  /** The order for it, to which the page adds coupon and payment. */
  order: Omit<OrderInfo, 'orderData'> & { orderData?: object }
}
