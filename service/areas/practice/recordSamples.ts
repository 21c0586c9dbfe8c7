import { papers, papersOf, PaperType, PriceType } from '../../content/papers'
import { questionsOf } from '../../content/pool'
import { samples } from '../../database/samples'
import { daysAgo } from '../../time'
import { WANG, ZHAO } from '../account/samples'
import { sampleTest } from '../paper/samples'
import { enterWrongBook } from '../paper/wrongBook'
import { grant } from '../purchase/rights'

const SMALL_BANK = 5011

/** Zhao has sat the one free mock paper of her second subject day after day, and left the questions of a small bank open. */
samples('records', (db) => {
  const [free] = papersOf(1012, { type: PaperType.mock })
  for (let sitting = 12; sitting > 0; sitting--) sampleTest(free, { days: sitting / 2 }, ZHAO, db)
  for (const question of questionsOf(SMALL_BANK)) enterWrongBook(question, [], ZHAO, db, daysAgo(2))
})

/** Wang has papers without their banks. */
samples('own papers', (db) => {
  const single = papers.filter(({ priceType, subjectId }) => priceType === PriceType.priced && subjectId !== 1011).slice(0, 12)
  for (const { id, name } of single) grant({ kind: 'paper', productId: id, name }, { uid: WANG.uid, addTime: daysAgo(5) }, db)
})
