import type { DateTimeObject, PageQuery } from './endpoint'
import { endpoint, listEndpoint, pagedEndpoint } from './endpoint'
import type { CreatedOrder, OrderCommon, OrderStatus } from './orders'

export interface ThesisVersion {
  id: number
  name: string
  /** In fen, for each thousand characters. The last thousand counts in full. */
  price: number
}

export interface ThesisPlatform {
  id: number
  /** Part of the file names of the logo and of the pages of the sample report. */
  code: string
  name: string
  /** The website on which users can verify the number of a report. */
  homePage: string
  introRange: string
  introAlgorithm: string
  introVersion: string
  introLanguage: string
  introTime: string
  /** At least one version. The first one is chosen by default. */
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
  /** The text that the service read from the document. */
  content: string
  fileUrl: string
  /** The phone for a text message about the result. Empty if the user wants no message. */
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
  /** From 0 to 1, once the check is complete. */
  similarityRate?: number
  /** The time that is left until the report is deleted, as a text. Empty after that. */
  countDown: string
  localReportUrl: string
}

export const THESIS_LIMITS = { title: 30, author: 15, fewestCharacters: 1000, mostCharacters: 100_000 }

/** The number of characters that is shown and paid for. White space doesn't count. */
export const countCharacters = (text: string) => text.replace(/\s/g, '').length

export const isNoticePhone = (phone: string) => phone === '' || /^1[3-9]\d{9}$/.test(phone)

/** The message for a text that is too short or too long to be checked; undefined for any other text. */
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
  /** The reply's `extraInfoMap` has the number of all reports (`total`) and of the reports in each `CheckStatus`, by its name. */
  GET_MY_REPROT: pagedEndpoint<PageQuery & { checkStatus?: CheckStatus }, ThesisReportItem>('paperpass/reportList'),
  SUB_ORDER: endpoint<ThesisOrder, CreatedOrder>('paperpass/submitOrder'),
  GET_USER_LIST: listEndpoint<Record<string, never>, string>('paperpass/recentlyOrderedUser'),
  ADD_DOWNLOAD_COUNT: endpoint<{ reportId: number }>('paperpass/addDownloadCount'),
}
