import type { PageQuery } from './endpoint'
import { endpoint, listEndpoint, pagedEndpoint } from './endpoint'

/** A package of coins in the phone's store. */
export interface CoinProduct {
  id: number
  /** In fen. */
  price: number
  /** Id of the package in the store. */
  code: string
  /** 1: the package is chosen by default. */
  selected?: number | string
}

export interface CoinOrder {
  /** The id that the store needs. */
  orderId: number | string
  /** The id that the service needs. */
  orderNo: string
}

/** The store's confirmation of a purchase. `orderId` is the `orderNo` of the order. */
export interface CoinReceipt {
  orderId: string
  productid: string
  transactionId: string
  transactionReceipt: string
}

export interface CoinRecord {
  fromOrderId: string
  orderName: string
  /** In fen. */
  amount: number
  /** Such as "2024-03-05T08:09:10.000+0800". */
  createTime: string
}

/** Study coins: store prices, balance, records, recharge orders, totals, the store-purchase callback. */
export const Xuebi = {
  /** `amount`: the fen that the user lacks for an order. */
  QUERY_IOS_PRICES: listEndpoint<{ amount: number | '' }, CoinProduct>('user/common/queryIosPrices'),
  CALCX_UEBI: endpoint('user/xuebi/calcXuebi'),
  CREATE_XUEBI_ORDER: endpoint<{ num: number }, CoinOrder>('user/xuebi/createXuebiOrder'),
  /** In fen. One coin is worth one yuan. */
  USER_BALANCE: endpoint<Record<string, never>, number>('user/xuebi/queryUserXuebiBalance'),
  /** `type` 1: recharges. `type` 2: payments. */
  XUEBI_RECORDS: pagedEndpoint<PageQuery & { type: 1 | 2 }, CoinRecord>('user/xuebi/queryXuebiRecords'),
  TOTAL_RECHARGE: endpoint<Record<string, never>, number>('user/xuebi/getUserTotalRechargeAmount'),
  CALL_BACK: endpoint<CoinReceipt>('callback/iospay'),
  TOTALCONSUME: endpoint<Record<string, never>, number>('user/xuebi/getUserTotalConsumeAmount'),
}
