/** Lists, saves and deletes the questions in a user's own bank. */
import { and, asc, eq, inArray, sql } from 'drizzle-orm'
import { Exam } from '@/api'
import { bareKeyword } from '@/api/findNamed'
import type { QuestionSave } from '@/api/ownBank'
import { MOST_QUESTIONS, pictureIn } from '@/api/ownBank'
import type { DraftQuestion, RightAnswer, Stem } from '@/api/question'
import { asTyped, QuestionType } from '@/api/question'
import { pageFrom } from '../../database/paging'
import type { Call } from '../../http/answer'
import { answer, refuse, refuseShape } from '../../http/answer'
import { followChange } from '../paper/log'
import { collections, wrongQuestions } from '../paper/tables'
import { questionOf } from './questions'
import { addQuestions, bankOf, columnsOf, saveOnce } from './store'
import { deletedQuestions, ownQuestions } from './tables'

/**
 * Used behind ?? where a row is needed; the callers read the row at once, so this must end the
 * request and not return.
 */
const noSuchQuestion = () => refuse('NOT_FOUND', '试题不存在或已被删除')

const isWellFormed = ({ title, questionType, option = {}, strAnswerList = [], jiexiText = '' }: DraftQuestion) =>
  Object.values(QuestionType).includes(questionType) && Array.isArray(strAnswerList)
  && [title, jiexiText, ...Object.values(option), ...strAnswerList].every(text => typeof text === 'string')

/**
 * All checks of the bank, the number and the shape come before the first write. A question with an
 * id is updated in place, and one without is added.
 */
function saveQuestions({ id: bankId, askList }: QuestionSave, call: Call) {
  const bank = bankOf(bankId, call)
  if (askList.length > MOST_QUESTIONS) refuse('SIZE_ERROR', `最多一次传${MOST_QUESTIONS}道题，请分批导入`)
  // The empty list needs its own check, because every() is true for it.
  if (askList.length === 0 || !askList.every(isWellFormed)) refuseShape()

  for (const question of askList.filter(({ id }) => id)) {
    // The bank is part of the condition, so the id of a question in another bank counts as not
    // found.
    const row = and(eq(ownQuestions.id, question.id!), eq(ownQuestions.userUploadId, bank.id))
    // Must be read before the update overwrites the row, because followChange compares both states
    // to mark old answers anew.
    const before = call.db.select().from(ownQuestions).where(row).get() ?? noSuchQuestion()
    const after = call.db.update(ownQuestions).set(columnsOf(question)).where(row).returning().get()
    followChange(questionOf(before), questionOf(after), bank, call.db)
  }
  addQuestions(askList.filter(({ id }) => !id), bank, call.db)
  // The number of questions sent, whatever addQuestions did with the new ones.
  return askList.length
}

answer(Exam.SAVE_USER_TIKU_BY_ASK, (ask, call) => saveOnce(ask, call, () => saveQuestions(ask, call)))

answer(Exam.GET_ONE_QUQESTION_BY_ID, ({ id }, { user, db }) => {
  const { content, answerContent, questionType, answerAnalysis } = db.select().from(ownQuestions)
    .where(and(eq(ownQuestions.id, Number(id)), eq(ownQuestions.userId, user.uid)))
    .get() ?? noSuchQuestion()
  const stem: Stem = JSON.parse(content)
  const right: RightAnswer = JSON.parse(answerContent)
  const title = stem.content ?? ''
  // The right answers form one inner list: A and B give [["A", "B"]], and an unknown answer gives
  // [[]].
  return { title, questionType, answerAnalysis, imgSrc: pictureIn(title), stem, answer: right, answerList: [right.strAnswerList ?? []] }
})

// Uses instr instead of LIKE, so % and _ in a keyword stand for themselves. Titles with ＜ are
// compared as if they had <.
answer(Exam.GET_USER_QUESTION_PAGE_LIST, ({ tikuId, askTitle, pageNum, pageSize }, call) => pageFrom(ownQuestions, {
  where: and(eq(ownQuestions.userUploadId, bankOf(tikuId, call).id), sql`instr(lower(replace(${ownQuestions.title}, '＜', '<')), lower(${asTyped(bareKeyword(askTitle))}))`),
  orderBy: asc(ownQuestions.id),
  page: pageNum,
  size: pageSize,
  show: ({ id, title, content }) => ({ id, collectTitle: title, stem: JSON.parse(content) }),
}, call.db))

/** Also removes the questions from the user's wrong and collected questions. */
answer(Exam.DELETE_USER_QUESTIONS_BY_IDS, ({ tikuId, askIdList }, call) => {
  const { id, uid } = bankOf(tikuId, call)
  const ids = askIdList.map(Number)
  const gone = call.db.delete(ownQuestions).where(and(eq(ownQuestions.userUploadId, id), inArray(ownQuestions.id, ids)))
    .returning({ id: ownQuestions.id, userId: ownQuestions.userId }).all()
  // Drizzle throws on an empty list of values, hence the check. The rows let REFRESH_QUESTIONS
  // tell the phone which of its copies are gone.
  if (gone.length) call.db.insert(deletedQuestions).values(gone).run()
  // The two tables name the column with the question's id differently, so each is paired with its
  // own.
  for (const [table, questionId] of [[wrongQuestions, wrongQuestions.questionId], [collections, collections.dataId]] as const) {
    // Goes by the ids asked for, not by the rows just deleted, so a repeated request still clears
    // leftover entries.
    call.db.delete(table).where(and(eq(table.uid, uid), eq(table.tclassId, id), inArray(questionId, ids))).run()
  }
  return true
})
