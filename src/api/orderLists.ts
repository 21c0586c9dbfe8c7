/** Types for the lists of the user's orders. Search cards, courses and all other products each have their own type. */
import type { DateTimeObject } from './endpoint'
import type { OrderCommon } from './orders'
import type { PayChannel } from './payChannels'

export type JointStatus = 'INACTIVE' | 'ACTIVATING' | 'SUCCESS' | 'FAIL'

/** Optional fields that orders of all kinds can have. */
export interface OrderExtras {
  examName?: string
  subjectName?: string
  payType?: PayChannel
  /** Name of the joint membership that comes with the order. */
  thirdProductName?: string
  thirdOrderStatus?: JointStatus
  /** "none": the order has nothing to deliver. */
  expressStatus?: 'none' | 'wait' | 'send'
  expressNo?: string
  provinceName?: string
  cityName?: string
  countyName?: string
  address?: string
  /** The panel that is open at first. */
  orderTips?: 'address' | 'express'
  groupId?: number | string
  /** "NORMAL" while the group needs more members, then "SUCCESS" or "FAIL". Missing before the order is paid. */
  groupStatus?: string
  countdownTime?: DateTimeObject['time']
}

/** An order of a search card. Amounts are in fen, times are texts. */
export interface CardOrderRow extends OrderExtras {
  orderId: string
  /** "REFUND" or "REVIEW". Any other value: the order is paid. */
  status: string
  title: string
  originalPrice?: number
  payPrice?: number
  payMethod?: PayChannel
  payTime?: string
  expTime?: string
}

/** An order of a course or a combo. Amounts are in fen. */
export interface CourseOrderRow extends OrderExtras {
  orderId: string
  /** "PAYING", "PAYED" or "REFUND". */
  status: string
  /** "TC": a combo. */
  orderType: string
  productName: string
  price?: number
  amount?: number
  addTime?: DateTimeObject
  payTime?: DateTimeObject
  expDate?: DateTimeObject
}

/** An order of banks, papers, materials or packages. Amounts are in yuan. */
export interface ExamOrderRow extends OrderExtras {
  id: string
  orderNo: string
  /** 0 unpaid, 1 paid, 2 being refunded, 3 refunded. */
  status: number
  money?: number
  addTime?: DateTimeObject
  productList?: { name: string, price?: number, expTime?: DateTimeObject }[]
  /** In place of `productList`, for an order in a group. */
  orderDesc?: string
  originalPrice?: number
}

/** The newest orders of each kind. */
export type AllOrders = { zhaodaan?: CardOrderRow[], kecheng?: CourseOrderRow[] } & { [kind in 'tiku' | 'ziliao' | 'xuexibao']?: ExamOrderRow[] }

/** Asks to pay an existing order that is not paid yet. */
export interface OrderToPay extends OrderCommon {
  orderId: string
}
