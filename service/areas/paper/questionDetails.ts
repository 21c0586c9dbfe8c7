/** Single questions with their solutions, for the wrong-question book, the collections and the notes. */
import { and, eq } from 'drizzle-orm'
import { Exam } from '@/api'
import { Collected } from '@/api/attempt'
import type { QuestionDetail, QuestionLookup } from '@/api/paper'
import { pointById } from '../../content/pool'
import type { Question } from '../../content/types'
import type { Call } from '../../http/answer'
import { answer, refuse } from '../../http/answer'
import { checkBank } from '../bank/permission'
import { hasMet } from './attempts'
import { collectIdsOf } from './collections'
import { findQuestions, isOwnQuestion, solutionOf, taskOf } from './questions'
import { answers, wrongQuestions } from './tables'

/**
 * The value "person" searches the user's own banks, and anything else the common pool. A missing
 * question is refused here, so callers can use the result without a check.
 */
const questionOf = ({ questionId, tikuType }: Pick<QuestionLookup, 'questionId' | 'tikuType'>, { user, db }: Call) =>
  findQuestions([questionId], { ...user, isOwn: tikuType === 'person' }, db).get(questionId) ?? refuse('NOT_FOUND', '试题不存在')

/**
 * The analysis is split off because the reply carries it under another name, answerAnalysis.
 * Whether the collection entry belongs to an own bank is read from the question, not from the
 * request.
 */
function detailOf(question: Question, { user, db }: Call): QuestionDetail {
  const { analysis, ...solution } = solutionOf(question)
  const collectIds = collectIdsOf(Collected.question, [question.id], { ...user, isOwn: isOwnQuestion(question) }, db)
  return { id: question.id, ...taskOf(question), ...solution, answerAnalysis: analysis, collectId: collectIds.get(question.id) }
}

/**
 * One logged answer is enough, whether it was right or wrong.
 */
const hasAnswered = ({ id, subjectId }: Question, { user, db }: Call) =>
  !!db.select().from(answers).where(and(eq(answers.uid, user.uid), eq(answers.tclassId, subjectId), eq(answers.questionId, id))).get()

/**
 * A question with its solution. Users can always see a solution again that they
 * could see before. To have collected the question is not enough.
 */
answer(Exam.QUESTION_DETAIL, ({ questionId, tikuType }, call) => {
  const question = questionOf({ questionId: Number(questionId), tikuType }, call)
  // The conditions run from left to right and stop at the first that holds, so the log of answers
  // is searched only for pool questions outside the free points.
  const isOpen = isOwnQuestion(question) || pointById(question.pointId)?.isFree || hasAnswered(question, call) || hasMet(question, call)
  if (!isOpen) checkBank(question.subjectId, call)

  return detailOf(question, call)
})

answer(Exam.MY_TEST_QUESTION_DETAIL, ({ myAskRecId, tikuType }, call) => {
  // The entry must match both id and user, so another user's entry is reported as missing, just
  // like a deleted one.
  const entry = call.db.select().from(wrongQuestions)
    .where(and(eq(wrongQuestions.id, Number(myAskRecId)), eq(wrongQuestions.uid, call.user.uid)))
    .get() ?? refuse('NOT_FOUND', '这道题已不在错题集中')
  const question = questionOf({ questionId: entry.questionId, tikuType }, call)
  // An entry in the user's own book is enough here, and the bank isn't checked. The answers A and
  // C become "A,C"; an empty answer gives an empty text, which turns into undefined.
  return { ...detailOf(question, call), textAnswer: entry.answer.join(',') || undefined }
})
