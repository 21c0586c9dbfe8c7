/** The records of invitations, group buying and the referral programme. Their amounts are in yuan. */
import type { BuyArea } from './areas'
import type { DateTimeObject, PageQuery, PageResult } from './endpoint'

/** The page on which an invited friend lands. */
export const INVITED_PAGE = 'sub/my/main/invitedExam/invitedExam'

/** Which of the user's invitations is meant: that of a scene, and for the group of a subject that of the subject. */
export interface InvitationQuery {
  sceneId: number | string
  tclassId?: number
}

export interface InvitationQrCode {
  /** A PNG in Base64. */
  wxCodeImg: string
  invCode: string
}

/** A group without a subject has none of these. */
interface GroupSubject {
  tclassId?: number
  tclassName?: string
  examId?: number
  examName?: string
  /** For so many days its bank opens to who joins. */
  days?: number
}

export interface InvitationInfo extends GroupSubject {
  /** What the inviter gets for each member. */
  recommendDays?: number
  coupons?: { discount: number }[]
  recommendCoupons?: { discount: number }[]
  teamInfo?: { name?: string }
}

export interface ParsedInvitation extends GroupSubject {
  invUserName?: string
  teamName?: string
  userCoupon?: { couponDiscount: number }
  /** 1: the visitor has been invited before. */
  isRepeat?: number
  /** 1: the visitor is the inviter. */
  isMyself?: number
}

/** "NORMAL": still being formed. */
export type GroupStatus = 'NORMAL' | 'SUCCESS' | 'FAIL'

export interface GroupMember {
  id: number
  headImg?: string
}

/** An area with the id and the path of its class. */
export type GroupArea = BuyArea & { tClassIds: string, tClassPaths: string }

export interface GroupOrderDetail {
  orderData?: {
    groupId: string
    groupStatus?: GroupStatus
    /** The size of the group. */
    groupCount: number
    /** By the service's clock on the wall; `endsAt` is the same in milliseconds, and holds in every time zone. */
    groupLimit?: DateTimeObject
    endsAt?: number
    orderDesc?: string
    money: number
  }
  /** What it costs alone. */
  itemPrice: number
  headUser?: GroupMember
  otherUserList?: GroupMember[]
  /** How long the group took to complete, in ms. */
  successTimes?: number
  areaList?: GroupArea[]
  /** How the product page names what the group buys. */
  product?: { orderType?: string, mainId: number }
}

/** What the members of a failed group are offered; the two texts stand around the days that it lasts. */
export interface GroupCouponOffer {
  isShowCoupon?: boolean
  couponId?: number
  desc?: string
  unit?: string
}

/** Every request of the referral programme says this. */
export const REFERRAL = { operateType: 'fenxiao' } as const

export type Referral = typeof REFERRAL

export interface BankDetails {
  userName: string
  bankName: string
  bankNo: string
  phone: string
}

export interface SaleUser {
  /** None before the user is enrolled. */
  id?: number
  uid?: number
  userName?: string
  headImg?: string
  /** What can be withdrawn, and the rebates that are not confirmed yet. */
  confirmMoney?: number
  waitMoney?: number
  /** The least balance that allows a withdrawal. */
  cashLimit?: number
  /** The `BankDetails` last submitted, as JSON text. */
  bankConfig?: string
}

/** An amount as people type it: no sign, and no more than whole fen. */
export const isAmount = (text: string) => /^(\d+|\d*\.\d{1,2})$/.test(text) && Number(text) > 0

export interface InvitedUser {
  id: number
  userName: string
}

export interface Income {
  money: number
  saleStatus: 'confirm' | 'wait' | 'refund'
  remark: string
  orderId: string
  saleTime?: DateTimeObject
}

export interface Withdrawal {
  money: number
  cashStatus: 'wait' | 'pass' | 'refuse' | 'finish'
  cashTime?: DateTimeObject
}

export type RecordsQuery = Referral & PageQuery

export interface MorePages {
  totalPages?: number
}

export type Records<Row> = PageResult<Row> & MorePages

/** The exam of a subject, as a promotion link needs it. */
export interface TaggedExam {
  exam?: { id: number, className: string }
  subjects?: { id: number, tclassCode: string, className: string, shortName: string, tclassPath: string, xcounts: number }[]
  tags?: { id: number, tname: string }[]
}
