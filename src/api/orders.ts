import type { PayChannel } from './payChannels'

/** What every order tells about its payment and the way that led to it. */
export interface OrderCommon {
  couponId: number | ''
  /** Pages set one of the two or both, always to the same channel. */
  payMethod?: PayChannel
  payType?: PayChannel
  /** An older way to name the channel: 5 is study coins. */
  param?: { paytype?: number }
  /** With "WXXCX". */
  openId?: string
  /** With "WX_VIRTUAL": a login code, and 1 from the mini-program of the question banks. */
  wxCode?: string
  isSlave?: 0 | 1
  /** Where the payment page leads afterwards. */
  redirectUrl?: string
  /** The letter of the practice entry that sold it. */
  sceneFrom?: string
  adCode?: string
  /** Address of the page below the order page. */
  pageFrom?: string
  /** The same for every try of one purchase: what was paid under it is not sold again. */
  orderKey?: number
  /** In fen: the service charges this amount or none. */
  shownPrice?: number
  /** Where printed matter is sent. */
  userAddressId?: number
  /** Where the buyer studies, on brands that go by region or by school. */
  provinceCode?: string
  schoolId?: number
  majorId?: number
  /** Bought at the price of a group. */
  group?: boolean
  /** The group that the buyer was invited to; without one they begin their own. */
  groupId?: string
}

export const channelOf = ({ payMethod, payType, param }: OrderCommon): PayChannel | undefined =>
  param?.paytype === 5 ? 'XUEBI' : payMethod || payType

export interface CardOrder extends OrderCommon {
  /** The question whose answer is wanted. */
  centerAskId: number | string
  siteAskId: number | string
  productId: number
}

/** 1 bank, 2 paper, 4 package, 8 manual import, 9 e-book, 10 products registered together. */
export interface BankOrder extends OrderCommon {
  orderType: 1 | 2 | 4 | 8 | 9 | 10
  productIdList: number[]
  tclassId?: number
  /** The joint membership that comes with a bank. */
  thirdPid?: number
}

/** Products that are ordered as one: the answer is the id of the combination. */
export interface Combination {
  /** 1 subjects, 2 courses, 3 packages. */
  type: 1 | 2 | 3
  sourceClassId: number | ''
  /** Study packages. */
  areaList?: number[]
  addBuyType?: 1
  addAreaIds?: number[]
  /** A search card bought with them. */
  soutiId?: number
  tclassIdList?: number[]
  courseIdList?: number[]
  expireDay?: number
  thirdPid?: number
}

interface PaymentPage {
  payRedirectPage?: string
  /** The account that the service made for a buyer without one. */
  miniProgramParams?: { username?: string, password?: string }
}

/**
 * With "Y" as `buySuccess` in the reply's `extraInfoMap`, nothing is left to pay. With "Y" as `paidBefore`, nothing
 * was ordered: this is the order that had been paid under the same `orderKey`, whatever it was for.
 */
export interface CreatedOrder extends PaymentPage {
  orderId: string
  /** Goes before `orderId` where both are given. */
  orderNo?: string
  orderName?: string
  payData?: PaymentPage
}

export interface OrderStatus {
  status: string | number
  /** What it is for. */
  orderName?: string
}

export const isPaid = ({ status }: Partial<OrderStatus> = {}) => ['PAYED', 'ADMINPAYED', '1'].includes(String(status))

/** By the buyer: nothing was paid, and nothing will be. */
export const isGivenUp = ({ status }: OrderStatus) => status === 'GIVEN_UP'

/** Its price is in fen. */
export interface AskProduct {
  id: number
  name: string
  subName?: string
  price: number
  deadlineUnit: 'MINUTE' | 'HOUR' | 'DAY' | 'MONTH' | 'YEAR'
  deadlineCount: number
  askCount: number
  desp?: string
  /** "Y": recommended. */
  isDefault?: string
}

/** A bank package that goes with a question; its price is in yuan. */
export interface RelatedArea {
  id: number
  areaName: string
  price: number
}
