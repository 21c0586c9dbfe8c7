import { questions } from '../../content/questions'
import type { Db } from '../../database/connection'
import { samples } from '../../database/samples'
import { daysAgo, HOUR } from '../../time'
import { HAN, ZHAO } from '../account/samples'
import type { Somebody } from '../account/tables'
import '../purchase/samples' // adds the searches that the samples below spend
import { FIRST_SEARCHES, searchCosts, spendSearches } from '../purchase/searchCounts'
import { textOf } from '../question/forms'
import { searches } from './tables'

/** The words that a sample person types: the longest clause of the question. */
const typedOf = (title: string) => title.split(/[，。：《》（）]/).toSorted((a, b) => b.length - a.length)[0].trim()

/** Adds searches with their answers, one every hour. */
function readAnswers(person: Somebody, subjectId: number, count: number, db: Db) {
  const read = questions.filter(question => question.subjectId === subjectId && question.answers.length).slice(0, count)
  for (const [at, { id: questionId, stem }] of read.entries()) {
    const questionTitle = textOf(stem)
    const searchKeywords = typedOf(questionTitle)
    const addTime = daysAgo(7) + (at + 1) * HOUR
    db.insert(searches).values({ uid: person.uid, texts: [searchKeywords], questionId, addTime }).run()
    spendSearches(searchCosts.answer, { remark: '查看答案', questionId, questionTitle, searchKeywords, addTime }, person, db)
  }
}

samples('read answers', (db) => {
  readAnswers(HAN, 1011, 12, db)
  readAnswers(ZHAO, 2011, FIRST_SEARCHES, db)
})
