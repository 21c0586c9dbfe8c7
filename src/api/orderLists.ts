/** The user's orders as they are listed. Each side of the service has its own record of them. */
import type { DateTimeObject } from './endpoint'
import type { OrderCommon } from './orders'
import type { PayChannel } from './payChannels'

export type JointStatus = 'INACTIVE' | 'ACTIVATING' | 'SUCCESS' | 'FAIL'

/** What an order of any kind may tell besides its goods. */
export interface OrderExtras {
  examName?: string
  subjectName?: string
  payType?: PayChannel
  /** The joint membership that comes with it. */
  thirdProductName?: string
  thirdOrderStatus?: JointStatus
  /** "none": nothing is sent. */
  expressStatus?: 'none' | 'wait' | 'send'
  expressNo?: string
  provinceName?: string
  cityName?: string
  countyName?: string
  address?: string
  /** The detail that stands open at first. */
  orderTips?: 'address' | 'express'
  groupId?: number | string
  /** "NORMAL" while it gathers, then "SUCCESS" or "FAIL"; none before the order is paid. */
  groupStatus?: string
  countdownTime?: DateTimeObject['time']
}

/** Of a search card. Amounts are in fen, times are texts. */
export interface CardOrderRow extends OrderExtras {
  orderId: string
  /** Paid, unless it is "REFUND" or "REVIEW". */
  status: string
  title: string
  originalPrice?: number
  payPrice?: number
  payMethod?: PayChannel
  payTime?: string
  expTime?: string
}

/** Amounts are in fen. */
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

/** Of banks, papers, materials and packages. Amounts are in yuan. */
export interface ExamOrderRow extends OrderExtras {
  id: string
  orderNo: string
  /** 0 unpaid, 1 paid, 2 being refunded, 3 refunded. */
  status: number
  money?: number
  addTime?: DateTimeObject
  productList?: { name: string, price?: number, expTime?: DateTimeObject }[]
  /** Of a group's order, in place of the products. */
  orderDesc?: string
  originalPrice?: number
}

/** The newest of each kind. Any other key holds packages. */
export type AllOrders = { zhaodaan?: CardOrderRow[], kecheng?: CourseOrderRow[] } & { [kind in 'tiku' | 'ziliao' | 'xuexibao']?: ExamOrderRow[] }

/** Goes on with an order that is not paid yet. */
export interface OrderToPay extends OrderCommon {
  orderId: string
}
