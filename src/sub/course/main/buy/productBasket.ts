import { toFen } from '@/api/prices'
import type { CourseProduct } from '@/features/course/product'
import { COURSE } from '@/features/course/product'
import type { Basket } from '@/features/purchase/baskets'
import { savingLine } from '@/features/purchase/baskets'
import { ORDER_KINDS } from '@/features/purchase/orderKinds'

/** The purchase of a course or a combo. `studentSaving` is a discount in fen. Coupons apply to the rest of the price. */
export function productBasket({ id: productId, name, type, price = 0, classPathIds }: CourseProduct, studentSaving: number): Basket {
  const isCourse = type === COURSE
  return {
    lines: [{ name, price: toFen(price) }, ...savingLine('折扣', studentSaving)],
    couponQuestion: {
      productAmount: toFen(price) - studentSaving,
      productId,
      productType: isCourse ? 3 : 4,
      classIds: classPathIds,
      sortType: 1,
      isAlsoOnIos: true,
    },
    order: { ...ORDER_KINDS.course, orderData: { orderType: isCourse ? 'KC' : 'TC', productId, asStudent: studentSaving > 0 } },
  }
}
