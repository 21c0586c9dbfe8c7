/** The search cards of a user and how each was used, read from the log of searches. */
import { and, desc, eq, gt, lt, or, sql } from 'drizzle-orm'
import { Ask } from '@/api'
import type { CardUse, SearchCard } from '@/api/searchCards'
import { withoutNulls } from '../../database/columns'
import { pageFrom } from '../../database/paging'
import { answer, refuse } from '../../http/answer'
import { NEVER, timeText } from '../../time'
import type { Somebody } from '../account/tables'
import { searchCounts } from './tables'

type Row = typeof searchCounts.$inferSelect

/**
 * A row with a positive count is a card and the searches it gave; a negative count is a use.
 */
const isGiven = gt(searchCounts.count, 0)
const BY_TYPE = { all: undefined, plus: isGiven, minus: lt(searchCounts.count, 0) }
/**
 * The id decides between rows of the same moment, so their order stays the same from page to page.
 */
const NEWEST_FIRST = [desc(searchCounts.addTime), desc(searchCounts.id)]

const isOf = ({ uid }: Somebody) => eq(searchCounts.uid, uid)

/** For example "2026-05-01T09:03:07". */
const cardTime = (moment: number) => timeText(moment).replace(' ', 'T')

/**
 * Expects a row that fits `isGiven`. `unspent` is what is left on the card, while `count` is what
 * it gave. A card that lasts until `NEVER` gets no end time.
 */
const cardOf = ({ id, origin, remark, unspent, addTime, until }: Row): SearchCard => ({
  id,
  memberFrom: origin ?? 'OTHER',
  status: until! > Date.now() ? 'NORMAL' : 'EXPIRED',
  productName: remark,
  askCount: unspent,
  createTime: cardTime(addTime),
  endTime: until! < NEVER ? cardTime(until!) : undefined,
})

function useOf(row: Row): CardUse {
  const { remark, questionTitle, searchKeywords, count, aiQuestionId, addTime } = withoutNulls(row)
  return { remark, questionTitle, searchKeywords, count, aiQuestionId, createTime: timeText(addTime) }
}

/** Valid cards come first. */
answer(Ask.MEMBER_LIST, ({ pageNum, pageSize }, { user, db }) => pageFrom(searchCounts, {
  where: and(isOf(user), isGiven),
  orderBy: [desc(sql`${searchCounts.until} > ${Date.now()}`), ...NEWEST_FIRST],
  page: pageNum,
  size: pageSize,
  show: cardOf,
}, db))

answer(Ask.MEMBER_BY_ID, ({ memberId }, { user, db }) => {
  // With `isGiven`, the id of a use is refused like an unknown id or that of another user's card.
  const row = db.select().from(searchCounts).where(and(isOf(user), isGiven, eq(searchCounts.id, Number(memberId)))).get()
  return cardOf(row ?? refuse('CARD_ERROR', '搜题卡不存在'))
})

/**
 * Matches the row of the card itself and the uses that point to it. A card of 10 searches that was
 * used for 9 and then 1 gives 10, -9 and -1.
 */
const isOnCard = (id: number) => or(eq(searchCounts.id, id), eq(searchCounts.cardId, id))

// `and` skips undefined conditions, so the type "all" and a missing `memberId` put no limit on the
// list.
answer(Ask.MEMBER_DETAIL, ({ type, memberId, pageNum, pageSize }, { user, db }) => pageFrom(searchCounts, {
  where: and(isOf(user), BY_TYPE[type], memberId === undefined ? undefined : isOnCard(Number(memberId))),
  orderBy: NEWEST_FIRST,
  page: pageNum,
  size: pageSize,
  show: useOf,
}, db))
