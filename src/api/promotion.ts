/** Types for invitations, group buying and the referral programme. Amounts are in yuan. */
import type { BuyArea } from './areas'
import type { DateTimeObject, PageQuery, PageResult } from './endpoint'

/** The page that opens for an invited friend. */
export const INVITED_PAGE = 'sub/my/main/invitedExam/invitedExam'

/** Names one of the user's invitations by its scene and, for the study group of a subject, by the subject. */
export interface InvitationQuery {
  sceneId: number | string
  tclassId?: number
}

export interface InvitationQrCode {
  /** A PNG as Base64 text. */
  wxCodeImg: string
  invCode: string
}

/** The subject of a study group. Groups without a subject have none of these fields. */
interface GroupSubject {
  tclassId?: number
  tclassName?: string
  examId?: number
  examName?: string
  /** Number of days for which new members can use the subject's bank. */
  days?: number
}

export interface InvitationInfo extends GroupSubject {
  /** Number of days that the inviter gets for each new member. */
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
  /** 1: the visitor is a guest, and joins only after binding a phone. */
  needsPhone?: number
}

/** "NORMAL": the group needs more members. */
export type GroupStatus = 'NORMAL' | 'SUCCESS' | 'FAIL'

export interface GroupMember {
  id: number
  headImg?: string
}

/** An area, with the id and the path of its class. */
export type GroupArea = BuyArea & { tClassIds: string, tClassPaths: string }

export interface GroupOrderDetail {
  orderData?: {
    groupId: string
    groupStatus?: GroupStatus
    /** Number of members in a complete group. */
    groupCount: number
    /** When the group ends, in the service's time zone. `endsAt` is the same moment in ms since 1970. */
    groupLimit?: DateTimeObject
    endsAt?: number
    orderDesc?: string
    money: number
  }
  /** The price without a group. */
  itemPrice: number
  headUser?: GroupMember
  otherUserList?: GroupMember[]
  /** The time that the group took to become complete, in ms. */
  successTimes?: number
  areaList?: GroupArea[]
  /** The goods of the group, as the product page names them in its address. */
  product?: { orderType?: string, mainId: number }
}

/** A coupon for the members of a failed group. Its number of days is shown between `desc` and `unit`. */
export interface GroupCouponOffer {
  isShowCoupon?: boolean
  couponId?: number
  desc?: string
  unit?: string
}

/** All requests of the referral programme contain this field. */
export const REFERRAL = { operateType: 'fenxiao' } as const

export type Referral = typeof REFERRAL

export interface BankDetails {
  userName: string
  bankName: string
  bankNo: string
  phone: string
}

export interface SaleUser {
  /** Missing before the user has joined the programme. */
  id?: number
  uid?: number
  userName?: string
  headImg?: string
  /** The money that can be withdrawn, and the rebates that are not confirmed yet (`waitMoney`). */
  confirmMoney?: number
  waitMoney?: number
  /** The lowest balance with which a withdrawal is possible. */
  cashLimit?: number
  /** The `BankDetails` last submitted, as JSON text. */
  bankConfig?: string
}

/** Whether the text is an amount above 0, without a sign and with at most two decimals. */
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

/** An exam with its subjects and tags, for a promotion link. */
export interface TaggedExam {
  exam?: { id: number, className: string }
  subjects?: { id: number, tclassCode: string, className: string, shortName: string, tclassPath: string, xcounts: number }[]
  tags?: { id: number, tname: string }[]
}
