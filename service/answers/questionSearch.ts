/*
 * Finds questions for typed, photographed or spoken words, opens their answers and keeps the logs
 * of both. A search is stored in `state.searches`, and opening an answer looks at the user's last
 * search to note which question it led to. Paid steps go through `spendSearches`, and
 * `state.searchCounts` tells which answers a user has already paid for. Favourites are kept apart
 * and only reported with a question or its answer.
 */
import { Ask, Common } from '@/api'
import type { QuestionKey, SearchHit, SearchSource } from '@/api/ask'
import type { Call } from '../answer'
import { answer, refuse } from '../answer'
import { questions } from '../content/questions'
import type { Question } from '../content/types'
import { pageOf } from '../paging'
import { answerOf, stemOf, textOf } from '../questionForms'
import { searchCosts, searchesLeft, spendSearches } from '../rights'
import { findQuestions, relatedTo } from '../search'
import type { Person, State } from '../state'
import { nextId } from '../state'
import { dateTime } from '../time'

/** The site that the questions belong to. */
const SITE = 1

/** Typed searches are free, and the questions of a page were paid for with the page. */
const paidSearches: Partial<Record<SearchSource, { cost: number, remark: string }>> = {
  1: { cost: searchCosts.photo, remark: '拍照搜题' },
  2: { cost: searchCosts.voice, remark: '语音搜题' },
}

const questionById = (id?: number | string) =>
  questions.find(question => question.id === Number(id)) ?? refuse('NO_QUESTION', '题目不存在')

/** Questions have the same ids on their site as everywhere. */
const questionOf = ({ centerAskId, siteAskId }: QuestionKey) => questionById(centerAskId ?? siteAskId)

/** A hit stands alone, so it brings the material of its case. */
function hitOf(question: Question): SearchHit {
  const { id, subjectId, material, stem, answers } = question
  // The title is the plain text of the stem alone, without the material of the case, which only
  // the displayed content gets.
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

const lastSearch = ({ uid }: Person, { searches }: State) => searches.findLast(search => search.uid === uid)

/** The same search again, such as after a lost connection, is neither kept nor paid for twice. */
function keepSearch(texts: string[], type: SearchSource, { visitor, state }: Call) {
  const words = texts.join('')
  // Only the user's latest search is compared. After searching A, then B, a search for A is stored
  // and charged again. Visitors without a login leave no trace and pay nothing.
  if (!visitor || !words || lastSearch(visitor, state)?.texts.join('') === words) return

  state.searches.push({ uid: visitor.uid, texts, addTime: Date.now() })
  const paid = paidSearches[type]
  if (paid && searchesLeft(visitor, state) >= paid.cost) { // without enough of them the app takes no photo and doesn't listen
    spendSearches(paid.cost, { remark: paid.remark, searchKeywords: words }, visitor, state)
  }
}

// A single `keyword` becomes a list of one, so both forms take the same path.
answer(Ask.SEARCH, ({ keyword = '', keywords = [keyword], type, pageNum, pageSize }, call) => {
  // Further pages belong to a search that was kept with its first page.
  if (pageNum === 1) keepSearch(keywords, type, call)
  return pageOf(findQuestions(keywords), pageNum, pageSize).datas.map(hitOf)
})

/** Whoever has paid for an answer reads it again without a cost. */
function openAnswer(question: Question, { user, state }: Call) {
  const { id, stem } = question
  const last = lastSearch(user, state)
  // The last search counts as the way to this question only if it really finds it. A question
  // opened from elsewhere, such as the favourites, must not be written into an unrelated search.
  const search = last && findQuestions(last.texts).includes(question) ? last : undefined
  if (!state.searchCounts.some(({ uid, questionId }) => uid === user.uid && questionId === id)) {
    const purpose = { remark: '查看答案', questionId: id, questionTitle: textOf(stem), searchKeywords: search?.texts.join('') }
    spendSearches(searchCosts.answer, purpose, user, state)
  }
  // Set after the payment, so that a refusal thrown there leaves the search without a question.
  if (search) search.questionId = id
}

/**
 * Without a login the uid is undefined, which equals no stored one, so the result is false instead
 * of a refusal.
 */
const isFavourite = ({ id }: Question, { visitor, state }: Call) =>
  state.favourites.some(({ uid, questionId }) => uid === visitor?.uid && questionId === id)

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
  // Checked before the question is looked up, so a frozen account spends nothing.
  if (call.user.isFrozen) refuse('FROZEN_ERROR', '您的账号查看答案异常，已被冻结，请联系客服处理')

  const question = questionOf(key)
  const isAnswered = question.answers.length > 0
  // A question without an answer costs nothing and gives an empty list.
  if (isAnswered) openAnswer(question, call)
  call.envelope.extraInfoMap = { isCollect: String(isFavourite(question, call)) }
  return isAnswered ? [answerOf(question)] : []
})

answer(Common.ADD, ({ questionId }, call) => {
  const question = questionById(questionId)
  if (isFavourite(question, call)) refuse('REPEATED', '您已收藏')

  const { user, state } = call
  state.favourites.push({ id: nextId(state), uid: user.uid, questionId: question.id, addTime: Date.now() })
})

answer(Ask.SEARCHLOG2, ({ page, limit }, { user, state }) => {
  const rows = state.searches
    .filter(({ uid }) => uid === user.uid)
    .map(({ texts, questionId, addTime }) => ({ searchKeywords: texts.join(''), questionId, createTime: dateTime(addTime) }))
  // Searches are added at the end, so reversing puts the newest first. `map` has made a new array,
  // and the stored order stays as `lastSearch` needs it.
  return pageOf(rows.reverse(), page, limit)
})

answer(Ask.CLEAR_SEARCH_LOG, (_, { user, state }) => {
  state.searches = state.searches.filter(({ uid }) => uid !== user.uid)
})

/** The answers that were paid for. */
answer(Ask.ANSWER_READ_LOG, ({ pageNum, pageSize }, { user, state }) => {
  // Rows without a question, such as the cost of a photo or voice search, are left out.
  const rows = state.searchCounts.flatMap(({ uid, questionId, questionTitle, searchKeywords, remark, addTime }) =>
    uid === user.uid && questionId ? { questionId, questionTitle, searchKeywords, remark, createTime: dateTime(addTime) } : [])
  return pageOf(rows.reverse(), pageNum, pageSize)
})
