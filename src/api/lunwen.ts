import type { DateTimeObject, PageQuery } from './endpoint'
import { endpoint, listEndpoint, pagedEndpoint } from './endpoint'
import type { CreatedOrder, OrderCommon, OrderStatus } from './orders'

export interface ThesisVersion {
  id: number
  name: string
  /** In fen, for each thousand characters that have been begun. */
  price: number
}

export interface ThesisPlatform {
  id: number
  /** Names its logo and the pages of its sample report. */
  code: string
  name: string
  /** Where the number of a report can be verified. */
  homePage: string
  introRange: string
  introAlgorithm: string
  introVersion: string
  introLanguage: string
  introTime: string
  /** At least one; the first is the usual one. */
  versions: ThesisVersion[]
}

export interface ThesisFaqItem {
  label: string
  /** The answer. */
  hover: string
}

export interface ThesisOrder extends OrderCommon {
  title: string
  author: string
  /** The text as the service has read it from the document. */
  content: string
  fileUrl: string
  /** Empty for who wants no text message. */
  phone: string
  platformId: number
  versionId: number
}

export const CheckStatus = { waiting: 0, checking: 1, complete: 2 } as const
export type CheckStatus = typeof CheckStatus[keyof typeof CheckStatus]

export interface ThesisReportItem {
  id: number
  title: string
  orderId: string
  checkStatus: CheckStatus
  createTime: DateTimeObject
  platformName: string
  /** In fen. */
  orderPrice: number
  /** Of a finished check, as a share of 1. */
  similarityRate?: number
  /** For how long the report is still there, in words; empty once it is gone. */
  countDown: string
  localReportUrl: string
}

export const THESIS_LIMITS = { title: 30, author: 15, fewestCharacters: 1000, mostCharacters: 100_000 }

/** What is shown and paid for: all but white space. */
export const countCharacters = (text: string) => text.replace(/\s/g, '').length

export const isNoticePhone = (phone: string) => phone === '' || /^1[3-9]\d{9}$/.test(phone)

/** Why a text of this many characters is not checked; nothing when it is. */
export function lengthRefusal(count: number): string | undefined {
  if (count < THESIS_LIMITS.fewestCharacters) return '论文字数不能低于1千字'
  return count > THESIS_LIMITS.mostCharacters ? '论文字数不能超过10万字' : undefined
}

/** Thesis similarity check. */
export const Lunwen = {
  CALC_PRICE: endpoint<{ content: string, versionId: number }, number>('paperpass/calcWordsPrice'),
  GET_PAPER_CXT: endpoint<{ fileUrl: string }, string>('paperpass/extractContent'),
  GET_ORDER_STATUS: endpoint<{ orderId: string }, OrderStatus>('paperpass/orderStatus'),
  GET_PLATFROM: listEndpoint<Record<string, never>, ThesisPlatform>('paperpass/platfromList'),
  /** `extraInfoMap` counts the reports: `total`, and those of each status under its name. */
  GET_MY_REPROT: pagedEndpoint<PageQuery & { checkStatus?: CheckStatus }, ThesisReportItem>('paperpass/reportList'),
  SUB_ORDER: endpoint<ThesisOrder, CreatedOrder>('paperpass/submitOrder'),
  GET_USER_LIST: listEndpoint<Record<string, never>, string>('paperpass/recentlyOrderedUser'),
  ADD_DOWNLOAD_COUNT: endpoint<{ reportId: number }>('paperpass/addDownloadCount'),
}
