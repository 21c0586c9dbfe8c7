/** The search cards that a user holds, and what became of their searches. */
import type { PageQuery } from './endpoint'

export type CardOrigin = 'BUY' | 'ADMINBUY' | 'GIFT' | 'REDEEM' | 'TRANSFER' | 'OTHER'

export interface SearchCard {
  id: number
  memberFrom: CardOrigin
  /** "NORMAL" until it has run out. */
  status: string
  productName?: string
  /** The searches that are left on it. */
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
  /** Searches got; those spent stand below 0. */
  count: number
  /** The answer of the AI that was paid for. */
  aiQuestionId?: number
}

export interface CardUseQuery extends PageQuery {
  type: 'all' | 'minus' | 'plus'
  /** Without it, of all the user's cards. */
  memberId?: number
}
