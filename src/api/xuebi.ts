import type { PageQuery } from './endpoint'
import { endpoint, listEndpoint, pagedEndpoint } from './endpoint'

/** A package of coins in the phone's store. */
export interface CoinProduct {
  id: number
  /** In fen. */
  price: number
  /** What the store calls it. */
  code: string
  /** 1 for the one to offer first. */
  selected?: number | string
}

export interface CoinOrder {
  /** For the store. */
  orderId: number | string
  /** For the service. */
  orderNo: string
}

/** What the store has said of a purchase; `orderId` is the order's `orderNo`. */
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
  /** `amount`: the fen that a waiting order lacks. */
  QUERY_IOS_PRICES: listEndpoint<{ amount: number | '' }, CoinProduct>('user/common/queryIosPrices'),
  CALCX_UEBI: endpoint('user/xuebi/calcXuebi'),
  CREATE_XUEBI_ORDER: endpoint<{ num: number }, CoinOrder>('user/xuebi/createXuebiOrder'),
  /** In fen: a coin is a yuan. */
  USER_BALANCE: endpoint<Record<string, never>, number>('user/xuebi/queryUserXuebiBalance'),
  /** Type 1 are the recharges, 2 the payments. */
  XUEBI_RECORDS: pagedEndpoint<PageQuery & { type: 1 | 2 }, CoinRecord>('user/xuebi/queryXuebiRecords'),
  TOTAL_RECHARGE: endpoint<Record<string, never>, number>('user/xuebi/getUserTotalRechargeAmount'),
  CALL_BACK: endpoint<CoinReceipt>('callback/iospay'),
  TOTALCONSUME: endpoint<Record<string, never>, number>('user/xuebi/getUserTotalConsumeAmount'),
}
