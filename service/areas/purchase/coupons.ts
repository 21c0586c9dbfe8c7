import { and, eq } from 'drizzle-orm'
import { Coupon, User } from '@/api'
import type { UserCoupon } from '@/api/coupon'
import { couponSaving, toYuan } from '@/api/prices'
import { couponOffers, coupons, GROUP_COUPON, sceneOffers } from '../../content/coupons'
import type { Db } from '../../database/connection'
import { pageOf } from '../../database/paging'
import type { Call } from '../../http/answer'
import { answer, refuse, routes } from '../../http/answer'
import { DAY, timeText } from '../../time'
import type { Somebody } from '../account/tables'
import { people } from '../account/tables'
import { hasFailedGroup } from './groups'
import { priceOf, products } from './products'
import type { Order, OrderLine } from './tables'
import { claimedCoupons, orders, serviceContacts } from './tables'

/** Time in ms for which a coupon is valid after a user has got it. */
const COUPON_LASTS = 30 * DAY

/** Whether the coupon is valid for the product. Coupons without a list of products are valid for all. */
const covers = ({ couponProductIds }: UserCoupon, productId?: number) => couponProductIds?.split(',').includes(String(productId)) ?? true

const rulesOf = ({ minAmount, couponProductIds }: Pick<UserCoupon, 'minAmount' | 'couponProductIds'>) => [
  ...couponProductIds ? ['仅限指定商品使用'] : [],
  minAmount ? `商品金额满${toYuan(minAmount)}元可用` : '不限商品金额',
  '每笔订单限用一张，仅限购买单件商品',
  '不可用于拼团和含联合会员的订单',
]

const paidOrdersOf = ({ uid }: Somebody, db: Db) => db.select().from(orders).where(and(eq(orders.uid, uid), eq(orders.status, 'PAYED'))).all()

const timesSpent = (couponId: number, paid: Order[]) => paid.filter(order => order.couponId === couponId).length

/** All coupons of a person, also used and expired ones. */
export function couponsOf({ uid }: Somebody, db: Db): UserCoupon[] {
  const claimed = db.select().from(claimedCoupons).where(eq(claimedCoupons.uid, uid)).orderBy(claimedCoupons.couponId).all()
  const paid = paidOrdersOf({ uid }, db)
  return claimed.flatMap(({ couponId, spentBefore, addTime }) => coupons.filter(coupon => coupon.couponId === couponId).map((coupon) => {
    const expireTime = addTime + COUPON_LASTS
    const isSpent = timesSpent(couponId, paid) > spentBefore
    return {
      ...coupon,
      expireTime: timeText(expireTime),
      limitRules: rulesOf(coupon),
      status: isSpent ? 'used' : 'normal',
      usable: !isSpent && expireTime > Date.now(),
    }
  }))
}

/**
 * The amount in fen that a coupon takes off an order. The order must have exactly one item of the
 * coupon's kind and no joint membership. Packages for several subjects count as one item.
 */
export function savingWith(couponId: number, lines: OrderLine[], person: Somebody, db: Db): number {
  const coupon = couponsOf(person, db).find(coupon => coupon.couponId === couponId)
  const items = lines.filter(({ kind, isAddOn }) => !isAddOn && products.get(kind)?.couponType === coupon?.couponProductType)
  const isOne = items.length === 1 || items[0]?.kind === 'package'
  const isVoid = !isOne || lines.some(({ kind }) => kind === 'joint')
  if (!coupon?.usable || isVoid || !covers(coupon, items[0].productId) || priceOf(items) < coupon.minAmount) {
    refuse('COUPON_ERROR', '优惠券不可用，请重新选择')
  }
  return couponSaving(coupon, priceOf(items))
}

const hasClaimed = (couponId: number, { user, db }: Call) => couponsOf(user, db).some(coupon => coupon.couponId === couponId)

const isStudentGift = (couponId: number) => coupons.some(coupon => coupon.couponId === couponId && coupon.isForStudents)

answer(Coupon.CHECK_SHOW_USER_COUPON, ({ couponId }, call) =>
  !hasClaimed(couponId, call) && (call.user.isStudent || !isStudentGift(couponId)))

/** Gives a coupon to a person. Nothing changes if the person has got it before. */
export function giveCoupon(couponId: number, { uid }: Somebody, db: Db) {
  db.insert(claimedCoupons).values({ uid, couponId }).onConflictDoNothing().run()
}

/** Gives a coupon that can be earned several times. Nothing changes while the person can still use it. */
export function renewCoupon(couponId: number, person: Somebody, db: Db) {
  const had = couponsOf(person, db).find(coupon => coupon.couponId === couponId)
  if (!had) return giveCoupon(couponId, person, db)
  if (had.usable) return

  db.update(claimedCoupons)
    .set({ addTime: Date.now(), spentBefore: timesSpent(couponId, paidOrdersOf(person, db)) })
    .where(and(eq(claimedCoupons.uid, person.uid), eq(claimedCoupons.couponId, couponId)))
    .run()
}

answer(User.GET_COUPON_BY_ID, ({ couponId }) => {
  const coupon = coupons.find(one => one.couponId === couponId)
  return coupon ? { discount: coupon.couponDiscount, expireDuration: COUPON_LASTS / 1000 } : null
})

/** Returns false if the user already has the coupon. */
answer(User.GET_COUPON, ({ couponId }, call) => {
  const isConsolation = couponId === GROUP_COUPON && hasFailedGroup(call.user, call.db)
  const isGift = isStudentGift(couponId) && call.user.isStudent
  if (!isConsolation && !isGift && !couponOffers.some(({ id }) => id === couponId)) refuse('COUPON_ERROR', '优惠券不存在或已下架')
  if (hasClaimed(couponId, call)) return false

  giveCoupon(couponId, call.user, call.db)
  return true
})

const usableFirst = (one: UserCoupon, other: UserCoupon) => Number(other.usable) - Number(one.usable)

/** Lists the coupons that fit a purchase, or all of them. Without a login the list is empty. */
answer(Coupon.GET_USER_COUPONS, ({ isUsable, productType, productId, productAmount, pageNum, pageSize }, { visitor, db }) => {
  const owned = visitor ? couponsOf(visitor, db) : []
  const fits = (coupon: UserCoupon) =>
    coupon.couponProductType === Number(productType) && coupon.minAmount <= productAmount && covers(coupon, productId)
  const wanted = isUsable === 'Y'
    ? owned.filter(coupon => coupon.usable && fits(coupon))
    : owned.filter(coupon => !productType || coupon.couponProductType === Number(productType)).sort(usableFirst)
  return pageOf(wanted, pageNum, pageSize)
})

answer(User.GET_COUPONS_BY_SCENE, ({ sceneId }) => sceneOffers(sceneId))

/**
 * Simulates the mini-programs that the app opens. It remembers that the user has contacted
 * customer service, and gives the coupons for this kind of visit.
 */
routes.post('/wechat/*', (c) => {
  const { stype = '', uid } = c.req.query()
  const { call } = c.var
  const person = call.db.select().from(people).where(eq(people.uid, Number(uid) || 0)).get()
  if (person) {
    call.transaction(() => {
      call.db.insert(serviceContacts).values({ uid: person.uid }).onConflictDoNothing().run()
      sceneOffers(stype).forEach(({ id }) => renewCoupon(id, person, call.db))
    })
  }
  return c.body(null, 204)
})
