/** The papers of the computer exam room. There, a group of friends unlocks a free paper. */
import { countDistinct, eq } from 'drizzle-orm'
import { EXAM_ROOM_HELP } from '@/api/help'
import type { Paper } from '../../content/papers'
import { paperById, PriceType } from '../../content/papers'
import type { Db } from '../../database/connection'
import type { Call } from '../../http/answer'
import type { Somebody } from '../account/tables'
import { ownsBank } from '../bank/permission'
import { mayUse } from '../purchase/rights'
import { offerHelp } from './helps'
import { tests } from './tables'

const GROUP_SIZE = 3

const hasPaper = ({ id, subjectId }: Paper, person: Somebody, db: Db) => ownsBank(subjectId, person, db) || mayUse('paper', id, person, db)

/** The data that the exam room shows about a paper besides its name and price. */
export const roomFactsOf = (paper: Paper, { visitor, db }: Call) => ({
  testCount: db.select({ people: countDistinct(tests.uid) }).from(tests).where(eq(tests.paperId, paper.id)).get()!.people,
  plevel: paper.stars,
  totalPoint: paper.totalPoints,
  isBuy: Number(!!visitor && hasPaper(paper, visitor, db)),
})

offerHelp(EXAM_ROOM_HELP, (paperId) => {
  const paper = paperById(paperId)
  if (!paper?.isComputerExam || paper.priceType !== PriceType.free) return undefined

  return {
    places: GROUP_SIZE,
    prize: { kind: 'paper', productId: paper.id, name: paper.name },
    isOwnedBy: (person, db) => hasPaper(paper, person, db),
  }
})
