/** Types for the user's search cards and for the searches that were added or used. */
import type { PageQuery } from './endpoint'

export type CardOrigin = 'BUY' | 'ADMINBUY' | 'GIFT' | 'REDEEM' | 'TRANSFER' | 'OTHER'

export interface SearchCard {
  id: number
  memberFrom: CardOrigin
  /** "NORMAL" until the card has run out. */
  status: string
  productName?: string
  /** Number of searches that are left on the card. */
  askCount?: number
  /** Such as "2026-05-01T09:03:07". */
  createTime: string
  endTime?: string
}

export interface CardUse {
  remark: string
  questionTitle?: string
  searchKeywords?: string
  createTime: string
  /** Number of searches. Above 0: searches were added. Below 0: searches were used. */
  count: number
  /** Id of the AI's answer for which the user paid with a search. */
  aiQuestionId?: number
}

export interface CardUseQuery extends PageQuery {
  type: 'all' | 'minus' | 'plus'
  /** Id of a search card. Without it, the reply covers all cards of the user. */
  memberId?: number
}
