import type { CouponOffer, SceneOffer, UserCoupon } from '@/api/coupon'
import { toYuan } from '@/api/prices'

/** A coupon that each person can get once. */
export interface Coupon extends Omit<UserCoupon, 'expireTime' | 'status' | 'usable'> {
  couponProductType: number
  /** The kind of product page that offers the coupon, and the title that it has there. */
  offer?: { type: string, title: string }
  /** Whether the coupon is part of the gift for certified students. */
  isForStudents?: boolean
  /** Customer service gives the coupon to users who ask for its price: 2 for courses, 3 for banks, 4 for packages. */
  scene?: number
}

const [CARD, COURSE, COMBO, BANK, PACKAGE] = [1, 3, 4, 6, 12]

type Details = Partial<Coupon> & Pick<Coupon, 'couponId' | 'couponName' | 'couponProductType'>

const coupon = (details: Details): Coupon => ({
  couponType: details.couponDiscount ? { value: 'discount', descp: '折扣券' } : { value: 'amount', descp: '代金券' },
  minAmount: 0,
  ...details,
})

/** The coupons for friends who accept an invitation, for the inviter, and for the members of a failed group. */
export const [INVITED_COUPON, INVITER_COUPON, GROUP_COUPON] = [51, 52, 53]

export const coupons: Coupon[] = [
  coupon({ couponId: 11, couponName: '搜题卡8折', couponProductType: CARD, couponDiscount: 0.8 }),
  coupon({ couponId: 12, couponName: '搜题卡立减3元', couponProductType: CARD, couponAmount: 300 }),
  coupon({ couponId: 13, couponName: '搜题卡满49元减10元', couponProductType: CARD, couponAmount: 1000, minAmount: 4900 }),
  coupon({ couponId: 14, couponName: '新人搜题卡立减5元', couponProductType: CARD, couponAmount: 500 }),
  coupon({ couponId: 21, couponName: '课程满99元减20元', couponProductType: COURSE, couponAmount: 2000, minAmount: 9900 }),
  coupon({ couponId: 22, couponName: '课程套餐满199元减30元', couponProductType: COMBO, couponAmount: 3000, minAmount: 19900 }),
  coupon({ couponId: 23, couponName: '课程套餐9折', couponProductType: COMBO, couponDiscount: 0.9 }),
  coupon({ couponId: 31, couponName: '题库满98元可用', couponProductType: BANK, couponAmount: 2000, minAmount: 9800, offer: { type: 'vipbuy', title: '立减20元' } }),
  coupon({ couponId: 32, couponName: '学习包满299元可用', couponProductType: PACKAGE, couponAmount: 6000, minAmount: 29900, offer: { type: 'package', title: '立减60元' } }),
  coupon({ couponId: 33, couponName: '全部视频课程可用', couponProductType: COURSE, couponDiscount: 0.9, offer: { type: 'course', title: '9折' } }),
  coupon({ couponId: 71, couponName: '学生专享题库7折', couponProductType: BANK, couponDiscount: 0.7, isForStudents: true }),
  coupon({ couponId: 72, couponName: '学生专享搜题卡7折', couponProductType: CARD, couponDiscount: 0.7, isForStudents: true }),
  coupon({ couponId: 73, couponName: '备考加油题库立减15元', couponProductType: BANK, couponAmount: 1500, minAmount: 3000 }),
  coupon({ couponId: 74, couponName: '备考加油课程立减30元', couponProductType: COURSE, couponAmount: 3000, minAmount: 9900 }),
  coupon({ couponId: INVITED_COUPON, couponName: '好友礼包题库8.5折', couponProductType: BANK, couponDiscount: 0.85 }),
  coupon({ couponId: INVITER_COUPON, couponName: '邀请奖励题库8折', couponProductType: BANK, couponDiscount: 0.8 }),
  coupon({ couponId: GROUP_COUPON, couponName: '拼团补偿题库8折', couponProductType: BANK, couponDiscount: 0.8 }),
  coupon({ couponId: 24, couponName: '施工管理精讲班专享', couponProductType: COURSE, couponAmount: 4000, minAmount: 9900, couponProductIds: '101101' }),
  coupon({ couponId: 42, couponName: '客服专享课程9.5折', couponProductType: COURSE, couponDiscount: 0.95, scene: 2 }),
  coupon({ couponId: 43, couponName: '客服专享题库立减10元', couponProductType: BANK, couponAmount: 1000, minAmount: 5900, scene: 3 }),
  coupon({ couponId: 44, couponName: '客服专享学习包立减30元', couponProductType: PACKAGE, couponAmount: 3000, minAmount: 29900, scene: 4 }),
]

/** The coupons that product pages offer. Their prices are in yuan. */
export const couponOffers: CouponOffer[] = coupons.flatMap(({ couponId, couponName, minAmount, offer }) =>
  offer ? [{ id: couponId, name: couponName, price: toYuan(minAmount), ...offer }] : [])

/** The coupons that customer service gives in a scene. */
export const sceneOffers = (sceneId: number | string): SceneOffer[] => coupons
  .filter(({ scene }) => scene === Number(sceneId))
  .map(({ couponId: id, couponType, couponDiscount: discount, couponAmount: amount, minAmount }) =>
    ({ id, type: couponType.value as SceneOffer['type'], discount, amount, minAmount }))
