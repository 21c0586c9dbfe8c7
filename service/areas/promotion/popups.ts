/** Who sees which pop-up on the tab of the banks. Nothing is advertised to somebody who has yet to practise. */
import { and, eq } from 'drizzle-orm'
import { Exam, GAME } from '@/api'
import { pushedKinds } from '../../content/popups'
import { answer, refuse } from '../../http/answer'
import { showOnlyTo } from '../app/config'
import { answers } from '../paper/tables'
import { giveCoupon } from '../purchase/coupons'
import { pushedCoupons } from './tables'

showOnlyTo('thz_homeAdv', ({ visitor, db }) => !!visitor && !!db.select().from(answers).where(eq(answers.uid, visitor.uid)).limit(1).get())

showOnlyTo('jfc_homeAdvImg', ({ visitor }) => !!visitor?.isStudent)

/** No subject has a level game here. */
answer(GAME.DETAIL, () => ({}))

answer(Exam.QUERY_INFO_SEND_USERS, ({ infoType, tclassId }, { user, db }) => db.select({ id: pushedCoupons.id }).from(pushedCoupons)
  .where(and(eq(pushedCoupons.uid, user.uid), eq(pushedCoupons.examId, Number(tclassId)), eq(pushedCoupons.infoType, Number(infoType))))
  .all())

answer(Exam.CONFIRM_INFO_SEND_USER, ({ id }, { user, db }) => {
  const pushed = db.delete(pushedCoupons).where(and(eq(pushedCoupons.id, Number(id)), eq(pushedCoupons.uid, user.uid))).returning().get()
  const kind = pushedKinds.find(({ infoType }) => infoType === pushed?.infoType) ?? refuse('COUPON_ERROR', '优惠券已领取或已失效')
  giveCoupon(kind.couponId, user, db)
})
