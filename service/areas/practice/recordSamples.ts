import { papers, papersOf, PriceType } from '../../content/papers'
import { questionsOf } from '../../content/pool'
import { samples } from '../../database/samples'
import { daysAgo } from '../../time'
import { QIAN, WANG, ZHAO } from '../account/samples'
import { sampleTest } from '../paper/samples'
import { enterWrongBook } from '../paper/wrongBook'
import { grant } from '../purchase/rights'

const SMALL_BANK = 5011

/**
 * Zhao has taken the free papers of a subject for several days, with better and
 * better results. She has left all questions of a small bank open.
 */
samples('records', (db) => {
  const free = papersOf(1012).filter(({ priceType }) => priceType === PriceType.free)
  for (let ago = 12; ago > 0; ago--) {
    sampleTest(free[ago % free.length], { days: ago / 2, errsEvery: 8 - Math.ceil(ago / 2) }, ZHAO, db)
  }
  for (const question of questionsOf(SMALL_BANK)) enterWrongBook(question, [], ZHAO, db, daysAgo(2))
})

/** Qian estimated his score on the evening of the exam, when the paper had only its first section. */
samples('an early estimation', (db) => {
  const latest = papersOf(1011).find(({ isForEstimation }) => isForEstimation)!
  sampleTest({ ...latest, sections: latest.sections.slice(0, 1) }, { days: 6 }, QIAN, db)
})

/** Wang owns papers without owning their banks. */
samples('own papers', (db) => {
  const single = papers.filter(({ priceType, subjectId }) => priceType === PriceType.priced && subjectId !== 1011).slice(0, 12)
  for (const { id, name } of single) grant({ kind: 'paper', productId: id, name }, { uid: WANG.uid, addTime: daysAgo(5) }, db)
})
