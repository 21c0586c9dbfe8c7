import { and, eq, gt } from 'drizzle-orm'
import type { Db } from '../../database/connection'
import { refuse } from '../../http/answer'
import { sumOf } from '../../numbers'
import { NEVER } from '../../time'
import { beforeMerge } from '../account/ownership'
import { onRegister } from '../account/registration'
import type { Somebody } from '../account/tables'
import { searchCounts } from './tables'

type Entry = typeof searchCounts.$inferInsert

/** Number of free searches that every new user gets. */
export const FIRST_SEARCHES = 5

/** How many searches the user pays for each action. */
export const searchCosts = { answer: 1, photo: 2, page: 5, voice: 2 }

type Gift = Pick<Entry, 'remark' | 'addTime' | 'until' | 'origin'>

export function giveSearches(count: number, gift: Gift, { uid }: Somebody, db: Db) {
  db.insert(searchCounts).values({ origin: 'GIFT', ...gift, uid, count, unspent: count, until: gift.until ?? NEVER }).run()
}

const FIRST_GIFT = '注册赠送'

export const giveFirstSearches = (person: Somebody, db: Db, addTime?: number) =>
  giveSearches(FIRST_SEARCHES, { remark: FIRST_GIFT, addTime }, person, db)

onRegister(giveFirstSearches, `${FIRST_SEARCHES}次搜题次数`)

/** After a merge, only the first guest's free searches are kept. Otherwise a user could get endless searches from new guest accounts. */
beforeMerge((keeper, leaver, db) => {
  const firstGiftsOf = ({ uid }: Somebody) => and(eq(searchCounts.uid, uid), eq(searchCounts.remark, FIRST_GIFT))
  if (db.select().from(searchCounts).where(firstGiftsOf(keeper)).all().length < 2) return

  db.update(searchCounts).set({ until: Date.now() }).where(firstGiftsOf(leaver)).run()
})

/** Cards with searches left. The card that expires first comes first. */
const runningGifts = ({ uid }: Somebody, db: Db) => db.select().from(searchCounts)
  .where(and(eq(searchCounts.uid, uid), gt(searchCounts.until, Date.now()), gt(searchCounts.unspent, 0)))
  .orderBy(searchCounts.until)
  .all()

export const searchesLeft = (person: Somebody, db: Db) => sumOf(runningGifts(person, db), ({ unspent }) => unspent)

export function checkSearches(count: number, person: Somebody, db: Db) {
  if (searchesLeft(person, db) < count) refuse('401', '搜题次数已用尽')
}

/** Whether the person has paid for this answer, and so can read it again for free. */
export const hasPaidFor = (questionId: number, { uid }: Somebody, db: Db) =>
  !!db.select().from(searchCounts).where(and(eq(searchCounts.uid, uid), eq(searchCounts.questionId, questionId))).get()

type Purpose = Pick<Entry, 'remark' | 'questionId' | 'aiQuestionId' | 'questionTitle' | 'searchKeywords' | 'addTime'>

/** Takes searches from the person's cards, and adds a row for each card that is used. */
export function spendSearches(count: number, purpose: Purpose, person: Somebody, db: Db) {
  checkSearches(count, person, db)

  let owed = count
  for (const { id, unspent } of runningGifts(person, db)) {
    const taken = Math.min(unspent, owed)
    if (!taken) break

    db.update(searchCounts).set({ unspent: unspent - taken }).where(eq(searchCounts.id, id)).run()
    db.insert(searchCounts).values({ ...purpose, uid: person.uid, count: -taken, cardId: id }).run()
    owed -= taken
  }
}
