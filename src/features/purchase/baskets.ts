/** Calculates the bill, the request for coupons and the order for the chosen products. The service uses the same rules for prices. */
import type { BankPrice, BuyArea, JointMembership } from '@/api/areas'
import type { UserCoupon } from '@/api/coupon'
import type { RelatedArea } from '@/api/orders'
import type { GroupTerms, Tier } from '@/api/prices'
import { couponSaving, savingOf, tierRate, toFen } from '@/api/prices'
import type { BillLine } from './bill'
import { addUp } from './bill'
import { ORDER_KINDS } from './orderKinds'
import type { CouponQuestion } from './useCoupons'
import type { PayInfo } from './usePay'

/** The products that the user has chosen on a purchase page. */
export interface Basket {
  lines: BillLine[]
  /** The purchase for which coupons are requested; missing if coupons cannot be used. */
  couponQuestion?: CouponQuestion
  /** Sent to customer service if the user asks for the lower price. */
  enquiry?: { productId: number, examId?: number, tclassId?: number }
  /** The order for the products. The checkout adds source, coupon, channel and price. */
  order: Omit<PayInfo, 'orderData' | 'payPrice'> & { orderData?: object }
}

export const savingIn = (basket?: Basket, coupon?: UserCoupon) =>
  coupon ? couponSaving(coupon, basket?.couponQuestion?.productAmount ?? 0) : 0

export const savingLine = (name: string, saving: number): BillLine[] => saving > 0 ? [{ name, price: -saving }] : []

export const billOf = (basket?: Basket, coupon?: UserCoupon): BillLine[] =>
  [...basket?.lines ?? [], ...savingLine('优惠券', savingIn(basket, coupon))]

const withTier = (lines: BillLine[], tiers: Tier[], name: string) =>
  [...lines, ...savingLine(name, savingOf(addUp(lines).total, tierRate(tiers, lines.length)))]

/** Adds fields to the order of a basket. */
export const withOrderData = (basket: Basket, fields: object): Basket =>
  ({ ...basket, order: { ...basket.order, orderData: { ...basket.order.orderData, ...fields } } })

/** A group purchase has a discount in place of coupons. */
export const asGroup = ({ lines, order }: Basket, { discount, groupCount }: GroupTerms): Basket => withOrderData(
  { lines: [...lines, ...savingLine('拼团优惠', savingOf(addUp(lines).toPay, discount))], order },
  { group: true, groupCount, groupMsgid: '' },
)

interface BankChoice {
  /** The subjects, each with the price of its bank for the chosen days. The main one is the first. */
  subjects: { id: number, name: string, bank: BankPrice }[]
  examId: number
  joint?: JointMembership
  tiers: Tier[]
  /** Ids of the exam and subject for which coupons are requested. */
  classIds?: number[]
}

export function bankBasket({ subjects, examId, joint, tiers, classIds }: BankChoice): Basket | undefined {
  if (subjects.length === 0) return undefined

  const [{ id: tclassId, bank }] = subjects
  const thirdPid = joint?.id
  const banks = subjects.map(({ name, bank }) => ({ name: `${name} ${bank.days}天`, price: toFen(bank.price) }))
  const lines = [...withTier(banks, tiers, '多科优惠'), ...joint ? [{ name: joint.name, price: 0 }] : []]
  if (subjects.length > 1) {
    const tclassIdList = subjects.map(({ id }) => id)
    const combination = { type: 1, tclassIdList, expireDay: bank.days, sourceClassId: tclassId, thirdPid } as const
    return { lines, order: { ...ORDER_KINDS.bank, combination, orderData: { thirdPid } } }
  }
  return {
    lines,
    couponQuestion: joint ? undefined : { productAmount: toFen(bank.price), productType: 6, classIds },
    enquiry: { productId: bank.id, examId, tclassId },
    order: { ...ORDER_KINDS.bank, orderData: { orderType: 1, productIdList: [bank.id], tclassId, thirdPid } },
  }
}

interface CourseOnSale {
  id: number
  name: string
  /** In yuan. */
  price?: number
  classPathIds?: string
}

interface CourseChoice {
  courses: CourseOnSale[]
  /** The class of the course for which the page was opened, and the path of this class, such as "-10-101-1011-". */
  sourceClassId?: number
  classPath?: string
  tiers?: Tier[]
}

export function courseBasket({ courses, sourceClassId, classPath = '', tiers = [] }: CourseChoice): Basket | undefined {
  if (courses.length === 0) return undefined

  const lines = withTier(courses.map(({ name, price = 0 }) => ({ name, price: toFen(price) })), tiers, '多课优惠')
  if (courses.length > 1) {
    const combination = { type: 2, courseIdList: courses.map(({ id }) => id), sourceClassId: sourceClassId ?? '' } as const
    return { lines, order: { ...ORDER_KINDS.bank, combination } }
  }
  const [{ id: productId, classPathIds: classIds }] = courses
  const [, examId, tclassId] = classPath.split('-').filter(Boolean).map(Number)
  return {
    lines,
    couponQuestion: { productAmount: lines[0].price, productType: 3, productId, sortType: 1, classIds },
    enquiry: { productId, examId, tclassId },
    order: { ...ORDER_KINDS.course, orderData: { orderType: 'KC', productId } },
  }
}

export const areaLine = ({ areaName, price = 0 }: Pick<BuyArea, 'areaName' | 'price'>): BillLine => ({ name: areaName, price: toFen(price) })

interface PackageChoice {
  area: BuyArea
  addOns?: RelatedArea[]
  tclassId: number
  addressId?: number
}

export function packageBasket({ area, addOns = [], tclassId, addressId }: PackageChoice): Basket {
  const lines = [area, ...addOns].map(areaLine)
  const userAddressId = area.paperMaterial ? addressId : undefined
  const order: Basket['order'] = addOns.length > 0
    ? {
        ...ORDER_KINDS.bank,
        combination: { type: 3, areaList: [area.id], addAreaIds: addOns.map(({ id }) => id), sourceClassId: tclassId || '' },
        orderData: { userAddressId },
      }
    : { ...ORDER_KINDS.bank, orderData: { orderType: 4, productIdList: [area.id], tclassId, userAddressId } }
  return { lines, couponQuestion: { productAmount: lines[0].price, productType: 12, productIds: [area.id] }, order }
}
