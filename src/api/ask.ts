import { endpoint } from './endpoint'

/** Question search and answers, search-card orders and members, text and page recognition, reward videos. */
export const Ask = {
  ANSWER: endpoint('ask/answer'),
  QUESTION: endpoint('ask/question'),
  RELATE_DQUESTION: endpoint('ask/relatedQuestion'),
  SEARCH: endpoint('ask/search'),
  CLEAR_SEARCH_LOG: endpoint('ask/user/clearSearchLog'),
  SEARCHLOG2: endpoint('/ask/user/searchLog2'),
  LIST: endpoint('ask/order/list'),
  SUBMIT: endpoint('ask/order/submit'),
  PRODUCT: endpoint('ask/order/product'),
  STATUS: endpoint<{ orderId: string }, { status: string }>('ask/order/status'),
  MEMBER_DETAIL: endpoint('/ask/user/memberDetail'),
  MEMBER_LIST: endpoint('ask/user/memberList'),
  MEMBER_BY_ID: endpoint('ask/user/memberById'),
  CAN_WATCH_VIDEO: endpoint('ask/canWatchRewardVideo'),
  VIDEO_COMPLETED: endpoint('ask/rewardVideoCompleted'),
  GENERALOCR: endpoint<{ imageUrl: string } | { base64Code: string }, { keyword?: string }>('ask/generalOCR'),
  REC_PAGER: endpoint('ask/recognizePager'),
  ANSWER_READ_LOG: endpoint('ask/user/answerReadLog'),
  ADD_USER_ASK: endpoint('ask/addUserAsk'),
  LATEST_QUESTION_PAGE: endpoint('ask/latestQuestionPage'),
  GET_AI_QUESTION: endpoint('ask/getAiQuestion'),
  PACKAG_PRODUCTS: endpoint('ask/order/packagProducts'),
}
