import { endpoint } from './endpoint'

/** Study coins: store prices, balance, records, recharge orders, totals, the store-purchase callback. */
export const Xuebi = {
  QUERY_IOS_PRICES: endpoint('user/common/queryIosPrices'),
  CALCX_UEBI: endpoint('user/xuebi/calcXuebi'),
  CREATE_XUEBI_ORDER: endpoint('user/xuebi/createXuebiOrder'),
  /** In fen: a coin is a yuan. */
  USER_BALANCE: endpoint<Record<string, never>, number>('user/xuebi/queryUserXuebiBalance'),
  XUEBI_RECORDS: endpoint('user/xuebi/queryXuebiRecords'),
  TOTAL_RECHARGE: endpoint('user/xuebi/getUserTotalRechargeAmount'),
  CALL_BACK: endpoint('callback/iospay'),
  TOTALCONSUME: endpoint('user/xuebi/getUserTotalConsumeAmount'),
}
