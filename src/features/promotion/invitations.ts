/** The texts of invitations. */
import type { InvitationInfo, ParsedInvitation } from '@/api/promotion'
import { inTenths } from '@/features/purchase/pricing'
import type { Query } from '@/shell/address'
import { decodeText } from '@/shell/address'

/** A sentence in parts. Every second part is highlighted. */
export type Benefit = string[]

const CODE_PART = 'invCode='

/** On iOS, users pay with study coins, and cannot use coupons for question banks. */
const COUPON_END = '1张。（iOS上暂不可用）'

const bankCoupon = (discount: number) => `${inTenths(discount)}折题库优惠券`

export function inviterBenefits({ tclassId, examName, tclassName, recommendDays, days, coupons, recommendCoupons }: InvitationInfo): Benefit[] {
  const [members, own] = [coupons?.[0], recommendCoupons?.[0]]
  return [
    tclassId && [`每成功邀请组员1名，自动叠加领取【${examName}——${tclassName}】`, `${recommendDays}天限免权限`, '，组员自动领取', `${days}天限免权限`, '。'],
    members && own && ['成功邀请组员1名，自动赠送', bankCoupon(own.discount), '1张，组员自动赠送', bankCoupon(members.discount), COUPON_END],
    ['小组成员达到10人，可联系客服开通指定科目', '1个月会员', '权限。'],
  ].filter(benefit => !!benefit)
}

export const memberBenefits = ({ tclassId, examName, tclassName, days, userCoupon }: ParsedInvitation): Benefit[] => [
  tclassId && [`加入学习小组自动领取【${examName}——${tclassName}】`, `${days}天限免权限`, '。'],
  userCoupon && ['加入学习小组自动赠送', bankCoupon(userCoupon.couponDiscount), COUPON_END],
].filter(benefit => !!benefit)

/** `owner` is the owner of the study group: "我" in the inviter's own words, otherwise the name of the app. */
export const invitationText = (owner: string, { tclassId, examName, teamName = '' }: ParsedInvitation) => tclassId
  ? `想邀请你加入${owner}的${teamName}学习小组，一起备考${examName}考试`
  : `想邀请你加入${owner}的学习小组，赶快来加入吧`

/** The invitation code in an address. A shared card has it in `invCode`, a scanned picture inside `scene`. */
export const codeOf = ({ invCode, scene = '' }: Query) =>
  invCode || (decodeText(scene).split('&').findLast(part => part.startsWith(CODE_PART))?.slice(CODE_PART.length) ?? '')
