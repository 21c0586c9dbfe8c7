import { endpoint, pagedEndpoint } from './endpoint'
import type { Income, InvitedUser, MorePages, RecordsQuery, Referral, SaleUser, Withdrawal } from './promotion'

/** Level game, sign-in and points, referral sales and withdrawals. */
export const GAME = {
  LOAD_ONE_OPERATE_LORE_DETAIL: endpoint('exam/operateQuestion/loadOneOperateLoreDetail'),
  LOAD_ONE_OPERATE_LORE_RANK: endpoint('exam/operateQuestion/loadOneOperateLoreRank'),
  LOAD_OPERATE_LORE_LIST_DATA: endpoint('exam/operateQuestion/loadOperateLoreListData'),
  LOAD_OPERATE_QUESTION_ANALYSIS: endpoint('exam/operateQuestion/loadOperateQuestionAnalysis'),
  LOAD_OPERATE_QUESTION_REPORT: endpoint('exam/operateQuestion/loadOperateQuestionReport'),
  LOAD_OPERATE_RANK: endpoint('exam/operateQuestion/loadOperateRank'),
  LOAD_OPERATE_TEST_BASE_INFO: endpoint('exam/operateQuestion/loadOperateTestBaseInfo'),
  LOAD_OPERATE_TEST_QUESTION: endpoint('exam/operateQuestion/loadOperateTestQuestion'),
  SAVE_OPERATE_QUESTION: endpoint('exam/operateQuestion/saveOperateQuestion'),
  USER_OPERATE_QUESTION_PROP: endpoint('exam/operateQuestion/userOperateQuestionProp'),
  GET_OPERATE_LORE_INDEX_LIST: endpoint('exam/operateQuestion/getOperateLoreIndexList'),
  LOAD_OPERATE_LORE_RANK_CHAMPION: endpoint('exam/operateQuestion/loadOperateLoreRankChampion'),
  USER_DETAIL: endpoint('exam/operate/userDetail'),
  SIGN: endpoint('exam/operate/sign'),
  TIP: endpoint('exam/operate/tip'),
  SIGN_LIST: endpoint('exam/operate/signList'),
  GIFT_LIST: endpoint('exam/operate/giftList'),
  EXCHANGE: endpoint('exam/operate/exchange'),
  POINT_LIST: endpoint('exam/operate/pointList'),
  DETAIL: endpoint<{ tclassId: number, operateType: string }, { id?: number, isValid?: number }>('exam/operate/detail'),
  LOAD_SALE_USER_DETAIL: endpoint<Referral, SaleUser>('exam/operate/loadSaleUserDetail'),
  LEFT_SECONDS: endpoint<Referral & { tclassId?: number }, number>('exam/operate/leftSeconds'),
  START_FEN_XIAO: endpoint<Referral & { sourceTclassId?: number }, number>('exam/operate/startFenxiao'),
  TAKE_FEN_XIAO: endpoint<Referral & { sourceTclassId?: number, parentId: number }, boolean>('exam/operate/takeFenxiao'),
  FEN_XIAO_CASH: endpoint<Referral & { money: string, bankConfig: string }, boolean>('exam/operate/fenxiaoCash'),
  FEN_XIAO_SALES: pagedEndpoint<RecordsQuery, Income, MorePages>('exam/operate/fenxiaoSales'),
  FEN_XIAO_CASHS: pagedEndpoint<RecordsQuery, Withdrawal, MorePages>('exam/operate/fenxiaoCashs'),
  LOAD_INV_SALE_USER_LIST: pagedEndpoint<RecordsQuery, InvitedUser, MorePages>('exam/operate/loadInvSaleUserList'),
}
