import type { PayChannel } from './payChannels'

/** Fields of every new order, about its payment and about the way on which the user came to the order page. */
export interface OrderCommon {
  couponId: number | ''
  /** Pages set one of these two fields or both, always to the same channel. */
  payMethod?: PayChannel
  payType?: PayChannel
  /** An older way to name the channel: 5 is study coins. */
  param?: { paytype?: number }
  /** The buyer's WeChat id, only with the channel "WXXCX". */
  openId?: string
  /** Only with the channel "WX_VIRTUAL": a WeChat login code. `isSlave`: 1 for the mini-program of the question banks. */
  wxCode?: string
  isSlave?: 0 | 1
  /** The address that the payment page opens after the payment. */
  redirectUrl?: string
  /** A letter for the kind of practice that led the user to the purchase. */
  sceneFrom?: string
  adCode?: string
  /** Address of the page that opened the order page. */
  pageFrom?: string
  /** The same for every try of one purchase. The service takes only one payment for it. */
  orderKey?: number
  /** The price on the page, in fen. The service refuses the order if its own price is different. */
  shownPrice?: number
  /** Id of the address to which printed matter is sent. */
  userAddressId?: number
  /** The buyer's region, school and major, on brands that sell banks by region or by school. */
  provinceCode?: string
  schoolId?: number
  majorId?: number
  /** Whether the buyer pays the price for groups. */
  group?: boolean
  /** The group that invited the buyer. Without it, the order starts a new group. */
  groupId?: string
}

export const channelOf = ({ payMethod, payType, param }: OrderCommon): PayChannel | undefined =>
  param?.paytype === 5 ? 'XUEBI' : payMethod || payType

export interface CardOrder extends OrderCommon {
  /** Ids of the question whose answer the user wants to see. */
  centerAskId: number | string
  siteAskId: number | string
  productId: number
}

/** `orderType`: 1 bank, 2 paper, 4 package, 8 manual import, 9 e-book, 10 products that are ordered together. */
export interface BankOrder extends OrderCommon {
  orderType: 1 | 2 | 4 | 8 | 9 | 10
  productIdList: number[]
  tclassId?: number
  /** Id of the joint membership that comes with a bank. */
  thirdPid?: number
}

/** Products to order together. The service returns the id of their combination, which the order then names. */
export interface Combination {
  /** 1 subjects, 2 courses, 3 packages. */
  type: 1 | 2 | 3
  sourceClassId: number | ''
  /** Ids of study packages. */
  areaList?: number[]
  addBuyType?: 1
  addAreaIds?: number[]
  /** Id of a search card that is bought together with the other products. */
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
 * The reply's `extraInfoMap` can have two fields. `buySuccess` "Y": nothing is left to pay. `paidBefore` "Y": there is
 * no new order; this is an earlier order that was paid with the same `orderKey`, perhaps for other goods.
 */
export interface CreatedOrder extends PaymentPage {
  orderId: string
  /** Used in place of `orderId` if both are set. */
  orderNo?: string
  orderName?: string
  payData?: PaymentPage
}

export interface OrderStatus {
  status: string | number
  /** Name of the goods. */
  orderName?: string
}

export const isPaid = ({ status }: Partial<OrderStatus> = {}) => ['PAYED', 'ADMINPAYED', '1'].includes(String(status))

/** Whether the buyer has left the payment without paying. The order can still be paid later. */
export const isGivenUp = ({ status }: OrderStatus) => status === 'GIVEN_UP'

/** A search card on sale. The price is in fen. */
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

/** A package that is offered together with a question or another package. The price is in yuan. */
export interface RelatedArea {
  id: number
  areaName: string
  price: number
}
