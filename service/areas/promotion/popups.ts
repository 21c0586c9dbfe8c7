/** Decides which pop-ups a user sees on the tab of the banks. Product ads are only for users who have practised. */
import { and, eq } from 'drizzle-orm'
import { Exam, GAME } from '@/api'
import { bankCoupon, pushedKinds } from '../../content/popups'
import type { Call } from '../../http/answer'
import { answer, refuse } from '../../http/answer'
import { showOnlyTo } from '../app/config'
import { onFollow } from '../bank/followedExams'
import { ownsBank } from '../bank/permission'
import { subjectsOnSale } from '../bank/product'
import { answers } from '../paper/tables'
import { couponsOf, giveCoupon } from '../purchase/coupons'
import { pushedCoupons } from './tables'

const hasPractised = ({ visitor, db }: Call) => !!visitor && !!db.select().from(answers).where(eq(answers.uid, visitor.uid)).limit(1).get()

showOnlyTo('thz_homeAdv', hasPractised)
showOnlyTo('jfc_homeAdv', hasPractised)
showOnlyTo('jfc_homeAdvImg', ({ visitor }) => !!visitor?.isStudent)

/** No subject has a level game in this service. */
answer(GAME.DETAIL, () => ({}))

/** Offers the coupon for banks, once, to a user who follows an exam and does not have all of its banks. */
onFollow((examId, { user, db }) => {
  const { infoType, couponId } = bankCoupon
  const isWaiting = db.select().from(pushedCoupons).where(and(eq(pushedCoupons.uid, user.uid), eq(pushedCoupons.infoType, infoType))).get()
  if (isWaiting || couponsOf(user, db).some(coupon => coupon.couponId === couponId)) return

  if (subjectsOnSale(examId).some(id => !ownsBank(id, user, db))) db.insert(pushedCoupons).values({ uid: user.uid, examId, infoType }).run()
})

answer(Exam.QUERY_INFO_SEND_USERS, ({ infoType, tclassId }, { user, db }) => db.select({ id: pushedCoupons.id }).from(pushedCoupons)
  .where(and(eq(pushedCoupons.uid, user.uid), eq(pushedCoupons.examId, Number(tclassId)), eq(pushedCoupons.infoType, Number(infoType))))
  .all())

answer(Exam.CONFIRM_INFO_SEND_USER, ({ id }, { user, db }) => {
  const pushed = db.delete(pushedCoupons).where(and(eq(pushedCoupons.id, Number(id)), eq(pushedCoupons.uid, user.uid))).returning().get()
  const kind = pushedKinds.find(({ infoType }) => infoType === pushed?.infoType) ?? refuse('COUPON_ERROR', '优惠券已领取或已失效')
  giveCoupon(kind.couponId, user, db)
})
