import { and, eq } from 'drizzle-orm'
import { Exam } from '@/api'
import { answer } from '../../http/answer'
import { textOf } from '../question/forms'
import { LONGEST_SEARCH, termsOf } from '../search/findQuestions'
import { ownQuestions } from './tables'

const MOST_HITS = 10

/** Share of common terms that a hit needs, measured by the shorter of the two texts. */
const ENOUGH = 0.5

/** Ids of the user's own questions that are similar to a text, the most similar first. */
answer(Exam.SEARCH_USER_QUESTION, ({ tclassId, keyword }, { user, db }) => {
  const asked = termsOf(keyword.slice(0, LONGEST_SEARCH))
  return db.select({ id: ownQuestions.id, title: ownQuestions.title }).from(ownQuestions)
    .where(and(eq(ownQuestions.userId, user.uid), eq(ownQuestions.userUploadId, tclassId)))
    .all()
    .map(({ id, title }) => {
      const terms = [...termsOf(textOf(title))]
      return { id, size: terms.length, shared: terms.filter(term => asked.has(term)).length }
    })
    .filter(({ size, shared }) => shared > 0 && shared >= ENOUGH * Math.min(size, asked.size))
    .sort((one, other) => other.shared - one.shared || one.size - other.size)
    .slice(0, MOST_HITS)
    .map(({ id }) => id)
})
