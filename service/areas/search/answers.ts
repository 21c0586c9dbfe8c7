import { and, desc, eq, isNotNull } from 'drizzle-orm'
import { Ask } from '@/api'
import type { QuestionKey, SearchHit, SearchSource } from '@/api/ask'
import { questionById } from '../../content/pool'
import type { Question } from '../../content/types'
import { withoutNulls } from '../../database/columns'
import type { Db } from '../../database/connection'
import { pageFrom, pageOf } from '../../database/paging'
import type { Call } from '../../http/answer'
import { answer, refuse } from '../../http/answer'
import { dateTime } from '../../time'
import { checkNotFrozen } from '../account/people'
import type { Somebody } from '../account/tables'
import { hasPaidFor, searchCosts, searchesLeft, spendSearches } from '../purchase/searchCounts'
import { searchCounts } from '../purchase/tables'
import { answerOf, stemOf, textOf } from '../question/forms'
import { findQuestions, LONGEST_SEARCH, relatedTo, withSimilar } from './findQuestions'
import { favourites, searches } from './tables'

/** Limit for the texts of one search. A photo of a whole page has fewer lines. */
const MOST_TEXTS = 100

/** The id of the site to which all questions belong. */
const SITE = 1

const findQuestion = (id: number | string = 0) => questionById(id) ?? refuse('NO_QUESTION', '题目不存在')

/** Finds a question by either of its ids. In this service, both are the same. */
const questionOf = ({ centerAskId, siteAskId }: QuestionKey) => findQuestion(centerAskId ?? siteAskId)

/** A question as a search result. It is shown alone, so it includes the material of its case. */
function hitOf(question: Question): SearchHit {
  const { id, subjectId, material, stem, answers } = question
  const title = textOf(stem)
  return {
    id,
    questionId: id,
    title,
    stem: { ...stemOf(question), content: material ? `${material}<br>${stem}` : stem },
    isAnswer: Number(answers.length > 0),
    siteIds: [SITE],
    strField1: title,
    classIds: String(subjectId),
  }
}

const lastSearch = ({ uid }: Somebody, db: Db) =>
  db.select().from(searches).where(eq(searches.uid, uid)).orderBy(desc(searches.id)).limit(1).get()

function bounded(texts: string[]): string[] {
  let room = LONGEST_SEARCH
  return texts.slice(0, MOST_TEXTS).map((text) => {
    const kept = text.slice(0, room)
    room -= kept.length
    return kept
  })
}

/** The type of a spoken search. Only these are charged here: typed searches are free, and photos were charged when they were read. */
const SPOKEN: SearchSource = 2

/**
 * Stores a search, and charges for it if it was spoken. The same search again, such
 * as after a lost connection, is neither stored nor charged.
 */
function keepSearch(texts: string[], type: SearchSource, { visitor, db }: Call) {
  const words = texts.join('')
  if (!visitor || !words || lastSearch(visitor, db)?.texts.join('') === words) return

  db.insert(searches).values({ uid: visitor.uid, texts }).run()
  if (type === SPOKEN && searchesLeft(visitor, db) >= searchCosts.voice) { // the app offers voice search only to users with enough searches
    spendSearches(searchCosts.voice, { remark: '语音搜题', searchKeywords: words }, visitor, db)
  }
}

answer(Ask.SEARCH, ({ keyword = '', keywords = [keyword], type, pageNum, pageSize }, call) => {
  const texts = bounded(keywords)
  if (pageNum === 1) keepSearch(texts, type, call)
  const found = findQuestions(texts)
  const isPhotographed = type === 1 || type === 3
  return pageOf(isPhotographed ? withSimilar(found) : found, pageNum, pageSize).datas.map(hitOf)
})

/** Charges for a new answer, and stores it with the last search. An old answer that is read again is stored there only if the search has none yet. */
function openAnswer(question: Question, { user, db }: Call) {
  const { id, stem } = question
  const last = lastSearch(user, db)
  const search = last && findQuestions(last.texts).includes(question) ? last : undefined
  const isNew = !hasPaidFor(id, user, db)
  if (isNew) {
    const purpose = { remark: '查看答案', questionId: id, questionTitle: textOf(stem), searchKeywords: search?.texts.join('') }
    spendSearches(searchCosts.answer, purpose, user, db)
  }
  if (search && (isNew || !search.questionId)) db.update(searches).set({ questionId: id }).where(eq(searches.id, search.id)).run()
}

const isFavourite = ({ id }: Question, { visitor, db }: Call) =>
  !!visitor && !!db.select().from(favourites).where(and(eq(favourites.uid, visitor.uid), eq(favourites.questionId, id))).get()

answer(Ask.QUESTION, (key, call) => {
  const question = questionOf(key)
  const { id, title, stem, isAnswer, classIds } = hitOf(question)
  call.envelope.extraInfoMap = { isCollect: String(isFavourite(question, call)) }
  return { id, title, stem, isAnswer, classIds, siteMaps: [{ siteAskId: id }] }
})

answer(Ask.RELATE_DQUESTION, key => relatedTo(questionOf(key)).map((question) => {
  const { id, stem } = hitOf(question)
  return { id, title: question.stem, type: question.type, strField1: String(id), stem }
}))

answer(Ask.ANSWER, (key, call) => {
  checkNotFrozen(call.user)

  const question = questionOf(key)
  const isAnswered = question.answers.length > 0
  if (isAnswered) openAnswer(question, call)
  call.envelope.extraInfoMap = { isCollect: String(isFavourite(question, call)) }
  return isAnswered ? [answerOf(question)] : []
})

export function favourQuestion(questionId: number, call: Call) {
  const question = findQuestion(questionId)
  if (!isFavourite(question, call)) call.db.insert(favourites).values({ uid: call.user.uid, questionId: question.id }).run()
}

answer(Ask.SEARCHLOG2, ({ page, limit }, { user, db }) => pageFrom(searches, {
  where: eq(searches.uid, user.uid),
  orderBy: desc(searches.id),
  page,
  size: limit,
  show: ({ texts, questionId, addTime }) => withoutNulls({ searchKeywords: texts.join(''), questionId, createTime: dateTime(addTime) }),
}, db))

answer(Ask.CLEAR_SEARCH_LOG, (_, { user, db }) => {
  db.delete(searches).where(eq(searches.uid, user.uid)).run()
})

/** The answers for which the user has paid. Their titles come from the bank, because the charge for an AI answer has the user's own words. */
answer(Ask.ANSWER_READ_LOG, ({ pageNum, pageSize }, { user, db }) => pageFrom(searchCounts, {
  where: and(eq(searchCounts.uid, user.uid), isNotNull(searchCounts.questionId)),
  orderBy: desc(searchCounts.id),
  page: pageNum,
  size: pageSize,
  show: ({ questionId, questionTitle, searchKeywords, remark, addTime }) => withoutNulls({
    questionId: questionId!,
    questionTitle: textOf(questionById(questionId!)?.stem ?? '') || questionTitle,
    searchKeywords,
    remark,
    createTime: dateTime(addTime),
  }),
}, db))
