import type { StoredAiAnswer } from './ai'
import type { DateTimeObject, PageQuery } from './endpoint'
import { endpoint, listEndpoint, pagedEndpoint } from './endpoint'
import type { CardOrderRow } from './orderLists'
import type { AskProduct, CardOrder, CreatedOrder, OrderStatus } from './orders'
import type { QuestionType, Stem } from './question'
import type { CardUse, CardUseQuery, SearchCard } from './searchCards'

/** How the question was entered: 0 typed, 1 recognised in a photo, 2 spoken, 3 one question on the photo of a page. */
export type SearchSource = 0 | 1 | 2 | 3

export interface SearchQuery extends PageQuery {
  type: SearchSource
  keyword?: string
  /** In place of `keyword`, when one photo has several texts. */
  keywords?: string[]
  /** Address of the photo, only with type 1. */
  imageUrl?: string
}

export interface SearchHit {
  /** The question's central id. Requests for the answer send it. */
  id: number
  questionId: number
  /** Plain text. */
  title: string
  /** Unless `isParse` is set, the beginning of the question may be in the stem's `title` only. */
  stem: Stem
  /** 1: there is an answer. */
  isAnswer: number
  siteIds: number[]
  strField1?: string
  /** Ids of the classes that contain the question, joined by commas. */
  classIds?: string
}

/** Names a question by its central id, by its id on a sub-site, or by both. */
export interface QuestionKey {
  centerAskId?: number
  siteAskId?: number
  subSiteId?: number
}

/** One question, as the service returns it for its id. */
export interface SingleQuestion {
  /** The central id. */
  id: number
  /** May contain HTML tags. */
  title: string
  stem: Stem
  /** 1: there is an answer. */
  isAnswer: number
  /** The question's ids on the sub-sites. */
  siteMaps?: { siteAskId: number }[]
  /** Ids of the classes that contain the question, joined by commas. */
  classIds?: string
}

/** A question about the same topic. */
export interface RelatedQuestion {
  id: number
  /** HTML, with the common words marked in a colour. */
  title: string
  type: QuestionType
  /** The question's id on the sub-site. */
  strField1?: string
  stem: Stem
}

export interface AskAnswer {
  /** The answer to a judgement is in `strAnswerDescr`, the answer to any other question in `strAnswerList`. */
  type: QuestionType
  answer?: { strAnswerList?: string[], strAnswerDescr?: string }
  /** The explanation, as HTML. */
  analy?: string
}

/** A point in a picture, in pixels. */
export interface Point {
  x: number
  y: number
}

/** A question on the photo of a page. */
export interface RecognisedQuestion {
  text: string
  /** A box for each column of the page that has a part of the question. `pos`: its corners, clockwise from the top left. */
  content_list_info: { pos: Point[] }[]
}

/** An earlier search. `questionId` is set if the search led to an answer. */
export interface SearchRecord {
  searchKeywords: string
  questionId?: number
  createTime: DateTimeObject
  /** The buttons that appear when the user swipes the row. */
  options?: { text: string }[]
}

/** An answer that the user has read. Lists show the question's title, or else the search words or the remark. */
export interface AnswerRecord {
  questionId: number
  questionTitle?: string
  searchKeywords?: string
  remark?: string
  createTime: DateTimeObject
}

/** A question that the user sends in to be answered, with a text, pictures or a document. */
export interface SentQuestion {
  content: string
  /** Addresses of the pictures, joined by commas. */
  imgUrls: string
  fileUrl: string
  email: string
  subjectName: string
}

export interface Feedback {
  type: string
  subType: string
  description: string
  imgSrcList: string[]
  contactInfo: string
}

/** A question of the outside question service. All texts are HTML. */
export interface OutsideQuestion {
  id?: number
  stTypeName?: string
  /** The stem. */
  tigan?: string
  /** The options of each group, by letter. */
  questionMap?: Record<string, string>[]
  /** The answers (`answerArray`) and explanations (`analysisArray`). Each of them is a list of pieces to join. */
  answerArray?: string[][]
  analysisArray?: string[][]
}

/** Path on the host of the outside question service. The request is a plain GET with `stId`. */
export const OUTSIDE_QUESTION = '/tikuapi/api3th/shiti/loadShitiInfo.do'

/** Question search and answers, search-card orders and members, text and page recognition, reward videos. */
export const Ask = {
  ANSWER: listEndpoint<QuestionKey, AskAnswer>('ask/answer'),
  QUESTION: endpoint<QuestionKey, SingleQuestion>('ask/question'),
  RELATE_DQUESTION: listEndpoint<QuestionKey, RelatedQuestion>('ask/relatedQuestion'),
  SEARCH: listEndpoint<SearchQuery, SearchHit>('ask/search'),
  CLEAR_SEARCH_LOG: endpoint<Record<string, never>>('ask/user/clearSearchLog'),
  SEARCHLOG2: pagedEndpoint<{ page: number, limit: number }, SearchRecord>('/ask/user/searchLog2'),
  LIST: pagedEndpoint<PageQuery, CardOrderRow>('ask/order/list'),
  SUBMIT: endpoint<CardOrder, CreatedOrder>('ask/order/submit'),
  PRODUCT: listEndpoint<{ productType: 'MEMBER', group: number }, AskProduct>('ask/order/product'),
  STATUS: endpoint<{ orderId: string }, OrderStatus>('ask/order/status'),
  MEMBER_DETAIL: pagedEndpoint<CardUseQuery, CardUse>('/ask/user/memberDetail'),
  MEMBER_LIST: pagedEndpoint<PageQuery, SearchCard>('ask/user/memberList'),
  MEMBER_BY_ID: endpoint<{ memberId: number }, SearchCard>('ask/user/memberById'),
  CAN_WATCH_VIDEO: endpoint('ask/canWatchRewardVideo'),
  VIDEO_COMPLETED: endpoint('ask/rewardVideoCompleted'),
  GENERALOCR: endpoint<{ imageUrl: string } | { base64Code: string }, { keyword?: string }>('ask/generalOCR'),
  REC_PAGER: listEndpoint<{ imageUrl: string }, { subject_list?: RecognisedQuestion[] }>('ask/recognizePager'),
  ANSWER_READ_LOG: pagedEndpoint<PageQuery, AnswerRecord>('ask/user/answerReadLog'),
  ADD_USER_ASK: endpoint<SentQuestion>('ask/addUserAsk'),
  LATEST_QUESTION_PAGE: endpoint('ask/latestQuestionPage'),
  GET_AI_QUESTION: endpoint<{ aiQuestionId: number }, StoredAiAnswer>('ask/getAiQuestion'),
  PACKAG_PRODUCTS: endpoint('ask/order/packagProducts'),
}
