import type { CouponOffer } from '@/api/coupon'

/** What product pages offer; prices in yuan. */
export const couponOffers: CouponOffer[] = [
  { id: 31, type: 'vipbuy', price: 98, title: '立减20元', name: '题库满98元可用' },
  { id: 32, type: 'package', price: 299, title: '立减60元', name: '学习套餐满299元可用' },
  { id: 33, type: 'course', title: '9折', name: '全部视频课程可用' },
]
