import type { StoredAiAnswer } from './ai'
import type { DateTimeObject, PageQuery } from './endpoint'
import { endpoint, listEndpoint, pagedEndpoint } from './endpoint'
import type { CardOrderRow } from './orderLists'
import type { AskProduct, CardOrder, CreatedOrder, OrderStatus } from './orders'
import type { QuestionType, Stem } from './question'
import type { CardUse, CardUseQuery, SearchCard } from './searchCards'

/** 0 typed, 1 recognised in a photo, 2 spoken, 3 one question on the photo of a page. */
export type SearchSource = 0 | 1 | 2 | 3

export interface SearchQuery extends PageQuery {
  type: SearchSource
  keyword?: string
  /** The texts of one photo, when there are several; then without `keyword`. */
  keywords?: string[]
  /** The photo; only with type 1. */
  imageUrl?: string
}

export interface SearchHit {
  /** The question's central id, which the answer is asked with. */
  id: number
  questionId: number
  /** Plain text. */
  title: string
  /** Its title stands in front of the content, unless `isParse` is set. */
  stem: Stem
  /** 1: there is an answer. */
  isAnswer: number
  siteIds: number[]
  strField1?: string
  /** Ids of the study packages that hold the question, joined by commas. */
  classIds?: string
}

/** What the service knows a question by: its central id, its id on a sub-site, or both. */
export interface QuestionKey {
  centerAskId?: number
  siteAskId?: number
  subSiteId?: number
}

/** A question that is looked up by itself. */
export interface SingleQuestion {
  /** The central id. */
  id: number
  /** May hold tags. */
  title: string
  stem: Stem
  /** 1: there is an answer. */
  isAnswer: number
  /** Its ids on the sub-sites. */
  siteMaps?: { siteAskId: number }[]
  /** Ids of the classes that hold the question, joined by commas. */
  classIds?: string
}

/** A question about the same. */
export interface RelatedQuestion {
  id: number
  /** HTML, with the common words marked in a colour. */
  title: string
  type: QuestionType
  /** The id on the sub-site. */
  strField1?: string
  stem: Stem
}

export interface AskAnswer {
  /** A judgement has its answer in `strAnswerDescr`, any other question in `strAnswerList`. */
  type: QuestionType
  answer?: { strAnswerList?: string[], strAnswerDescr?: string }
  /** The explanation, as HTML. */
  analy?: string
}

/** In pixels of a picture. */
export interface Point {
  x: number
  y: number
}

/** A question on the photo of a page. */
export interface RecognisedQuestion {
  text: string
  /** A box for each column that it stands in: the corners, clockwise from the top left. */
  content_list_info: { pos: Point[] }[]
}

/** A past search. With a question it led to an answer. */
export interface SearchRecord {
  searchKeywords: string
  questionId?: number
  createTime: DateTimeObject
  /** The buttons behind its row. */
  options?: { text: string }[]
}

/** An answer that the user has read: by the question's title, else by the search or the remark. */
export interface AnswerRecord {
  questionId: number
  questionTitle?: string
  searchKeywords?: string
  remark?: string
  createTime: DateTimeObject
}

/** A question that the user sends in to be answered. It has a text, pictures or a document. */
export interface SentQuestion {
  content: string
  /** Addresses, joined by commas. */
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

/** A question of the outside question service; its texts are HTML. */
export interface OutsideQuestion {
  id?: number
  stTypeName?: string
  /** The stem. */
  tigan?: string
  /** The options of each choice, by letter. */
  questionMap?: Record<string, string>[]
  /** Each answer, and each explanation, comes in pieces. */
  answerArray?: string[][]
  analysisArray?: string[][]
}

/** Below that service's own host; a plain GET with `stId`. */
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
