/** Lists the wrong-question book, makes papers from it, and removes questions. */
import { and, count, desc, eq, inArray, sql } from 'drizzle-orm'
import { Exam, User } from '@/api'
import { TestType } from '@/api/attempt'
import type { WrongLoreNode, WrongRedo } from '@/api/records'
import { pointPath, pointTree, questionsOf } from '../../content/pool'
import type { KnowledgePoint } from '../../content/types'
import { pageFrom } from '../../database/paging'
import type { Call } from '../../http/answer'
import { answer, refuse, refuseShape } from '../../http/answer'
import { sumOf } from '../../numbers'
import type { Somebody } from '../account/tables'
import { checkBank, ownsBank } from '../bank/permission'
import { FREE_QUESTIONS, makeExercise } from '../paper/exercises'
import { findQuestions } from '../paper/questions'
import { wrongQuestions } from '../paper/tables'
import { stemOf } from '../question/forms'

/** The number of questions from which a bank shows its wrong questions as a tree. Smaller banks show only a list. */
const GROUPED_FROM = 20

/** The number of questions in a paper of wrong questions for users with the bank, if the request has no `questionCount`. */
const USUAL_QUESTIONS = 20

const bookOf = ({ uid }: Somebody, tclassId: number) => and(eq(wrongQuestions.uid, uid), eq(wrongQuestions.tclassId, tclassId))

answer(Exam.ERROR_QUESTION_LORE, ({ classId }, { user, db }) => {
  if (questionsOf(classId).length < GROUPED_FROM) return []

  const leaves = db.select({ pointId: wrongQuestions.pointId, questions: count() }).from(wrongQuestions)
    .where(bookOf(user, classId))
    .groupBy(wrongQuestions.pointId)
    .all()

  function nodeOf({ id, name, children }: KnowledgePoint): WrongLoreNode[] {
    const below = leaves.filter(({ pointId }) => pointPath(pointId).some(point => point.id === id))
    const errorcount = sumOf(below, ({ questions }) => questions)
    return errorcount ? [{ loId: id, loName: name, errorcount, childLores: children.flatMap(nodeOf) }] : []
  }

  return pointTree(classId).flatMap(nodeOf)
})

answer(Exam.ERROR_QUESTION_LIST, ({ classId, tikuType, pageNum, pageSize }, { user, db }) => {
  const { datas, totalCount } = pageFrom(wrongQuestions, {
    where: bookOf(user, classId),
    orderBy: [desc(wrongQuestions.addTime), desc(wrongQuestions.id)],
    page: pageNum,
    size: pageSize,
    show: ({ id, questionId }) => ({ id, questionId }),
  }, db)
  const questions = findQuestions(datas.map(({ questionId }) => questionId), { ...user, isOwn: tikuType === 'person' }, db)
  const textsOf = (questionId: number) => {
    const question = questions.get(questionId)
    return question ? { title: question.stem, stem: stemOf(question) } : { title: '该试题已被删除' }
  }
  return { datas: datas.map(entry => ({ ...entry, ...textsOf(entry.questionId) })), totalCount }
})

/**
 * Makes a paper of wrong questions, first those with the fewest right answers since the last
 * mistake, and among them the oldest. So each question gets its turn.
 */
function redo({ classId, tikuType, questionCount, loId }: WrongRedo & { loId?: number }, call: Call): number {
  const { user, db } = call
  const size = questionCount ?? (ownsBank(classId, user, db) ? USUAL_QUESTIONS : FREE_QUESTIONS)
  if (!Number.isInteger(size) || size < 1) refuseShape()
  if (size > FREE_QUESTIONS) checkBank(classId, call)

  const ids = db.select().from(wrongQuestions)
    .where(and(bookOf(user, classId), loId ? sql`${wrongQuestions.pointId} like ${`${Number(loId)}%`}` : undefined))
    .orderBy(wrongQuestions.rightCount, wrongQuestions.addTime, wrongQuestions.id)
    .limit(size)
    .all()
    .map(({ questionId }) => questionId)
  if (!ids.length) refuse('NO_QUESTIONS', '没有需要重做的错题')

  const questions = findQuestions(ids, { ...user, isOwn: tikuType === 'person' }, db)
  return makeExercise([...questions.values()], { testType: TestType.wrongQuestions, loreId: loId }, call)
}

answer(Exam.ERROR_TO_PAPER, redo)
answer(Exam.ERROR_LORE_TO_PAPER, redo)

answer(Exam.REMOVE_MY_ERROR, ({ ids, tclassId }, { user, db }) => {
  db.delete(wrongQuestions).where(and(bookOf(user, tclassId), inArray(wrongQuestions.id, ids.map(Number)))).run()
})

answer(User.DELETE_ALL_ERROR, ({ tclassId }, { user, db }) => {
  db.delete(wrongQuestions).where(bookOf(user, tclassId)).run()
})
