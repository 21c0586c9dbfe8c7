/** The pop-ups on the tab of the banks. Their pictures are in `pictures`. */
import type { GamePicture, PromotionPicture, PushedKind } from '@/api/popups'
import { coupons } from './coupons'

/**
 * The name becomes part of the file name: 'package' gives /service/pictures/pop-package.svg.
 */
const picture = (name: string, txt: string) => ({ imgUrl: `/service/pictures/pop-${name}.svg`, txt })

const ACCOUNTING = { examId: 201, packageId: 2011903 }
/**
 * Has no leading slash because its two uses differ: `bankWithSearches` puts one in front, while
 * the 'wxxcx' entry in `popupsByCode` takes the path as it is.
 */
const PACKAGE_PAGE = `sub/main/main/packageDet/packageDet?id=${ACCOUNTING.packageId}`

const bankWithSearches: PromotionPicture = {
  ...picture('package', '初级会计实务学习包'),
  url: `/${PACKAGE_PAGE}`,
  isOpen: 1,
  sid: [ACCOUNTING.examId],
  packId: ACCOUNTING.packageId,
}

/**
 * The coupon ids are picked by their `isForStudents` flag when the module loads, so a coupon
 * flagged in `coupons` joins the gift without a change here.
 */
const studentGift: GamePicture = {
  ...picture('student', '领取学生专享礼包'),
  type: 'coupon',
  isShow: 1,
  isLogin: 1,
  couponIds: coupons.filter(coupon => coupon.isForStudents).map(({ couponId }) => couponId),
}

type PushedCoupon = PushedKind & { couponId: number }

const courseCoupon: PushedCoupon = { ...picture('course', '领取课程优惠券'), infoType: 1, couponId: 74 }

export const bankCoupon: PushedCoupon = {
  ...picture('bank', '领取题库优惠券'),
  infoType: 2,
  couponId: 73,
  url: '/sub/main/main/orderPayNew/orderPayNew?orderType=Exam',
}

export const pushedKinds = [courseCoupon, bankCoupon]

/**
 * The second entry copies `bankWithSearches` and overrides its `url`; the spread has to come
 * first, or the old address would win.
 */
export const popupsByCode = {
  thz_homeAdv: [bankWithSearches],
  jfc_homeAdv: [{ ...bankWithSearches, type: 'wxxcx', url: PACKAGE_PAGE }],
  jfc_homeAdvImg: [studentGift],
  jfc_pushCoupon: pushedKinds,
}
