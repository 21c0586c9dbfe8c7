import { toYuan } from '@/api/prices'
import { HOUR } from '../time'

/** The number of free days in a subject's bank: for a new member of a study group, and for the inviter each time. */
export const TEAM_DAYS = { member: 3, inviter: 2 }

/** The number of friends in a year for which an inviter gets a gift. */
export const MOST_INVITER_GIFTS = 30

/** The time in ms in which a group of buyers has to be complete. */
export const GROUP_TIME = 24 * HOUR

export const REFERRAL_TERMS = {
  /** The referrer's share of the price that was paid for a course. */
  share: 0.1,
  /** The number of days before a rebate is confirmed. */
  refundDays: 7,
  /** The least balance for a withdrawal, in fen. */
  cashLimit: 5000,
}

export const REFERRAL_RULE = [
  '把卡片分享给好友，好友打开并登录后即成为你邀请的用户。每人只能被邀请一次，不能邀请自己。',
  `活动期间，好友每购买一门课程或一个课程套餐，你可获得实付金额 ${REFERRAL_TERMS.share * 100}% 的推荐费。`,
  `推荐费在付款 ${REFERRAL_TERMS.refundDays} 天后入账；期间退款的订单不返推荐费。`,
  `可用余额满 ${toYuan(REFERRAL_TERMS.cashLimit)} 元即可申请提现，审核通过后 3 天内打款。审核未通过的金额退回可用余额。`,
].map((rule, at) => `<p>${at + 1}. ${rule}</p>`).join('')

/** The install channels of promoters, by the ids in their links. */
export const promotionChannels = new Map([[1, 'gzh2026a01'], [2, 'zhuanlan02'], [3, 'duanship03']])
