/** Practice without a paper: the user answers a set of questions in their order, and each answer is stored in the log at once. */
import { eq } from 'drizzle-orm'
import { Exam } from '@/api'
import { Collected, TestType, withPremium } from '@/api/attempt'
import { BLANK_END, isWritten } from '@/api/question'
import type { SequenceBody, SetQuery } from '@/api/sequence'
import { AnswerState } from '@/api/sequence'
import { pointsOf } from '../../content/paperSections'
import { isUnder, pointById } from '../../content/pool'
import type { Question } from '../../content/types'
import type { Call } from '../../http/answer'
import { answer, refuse, refuseShape } from '../../http/answer'
import { daysAgo } from '../../time'
import { checkBank, hasBought } from '../bank/permission'
import { collectIdsOf } from '../paper/collections'
import { questionsFor } from '../paper/exercises'
import { latestAnswers, logAnswer } from '../paper/log'
import { isSelfAssessed, ownVerdict, readAnswer } from '../paper/marking'
import { findQuestions, solutionOf, taskOf } from '../paper/questions'
import { checkUnlocked } from '../paper/rights'
import type { LoggedAnswer } from '../paper/tables'
import { answers } from '../paper/tables'
import { wrongIdsOf } from '../paper/wrongBook'
import { keepPlace } from './places'

/** Limit for the questions in one request. The app never asks for more. */
const BODIES_AT_MOST = 15

/** The kind of practice. Most requests do not name it, so it is found by their filters. */
function kindOf({ isError, loreId, questionType, isJingpin }: SetQuery) {
  if (isError) return TestType.wrongQuestions

  const unlessPoint = questionType === undefined ? TestType.sequence : TestType.questionType
  return withPremium(loreId ? TestType.point : unlessPoint, !!isJingpin)
}

/** Refuses a set of questions that the user has not bought. Users need no purchase for their own banks and for free knowledge points. */
function checkSet({ tikuType, tclassId, loreId = 0 }: SetQuery, call: Call) {
  if (tikuType !== 'person' && !pointById(loreId)?.isFree) checkBank(Number(tclassId), call)
}

/** The questions with these ids that belong to the set. */
function questionsIn(set: SetQuery, ids: number[], call: Call): Question[] {
  const found = findQuestions(ids.map(Number), { uid: call.user.uid, isOwn: set.tikuType === 'person' }, call.db)
  return [...found.values()].filter(question => question.subjectId === Number(set.tclassId) && (!set.loreId || isUnder(question, set.loreId)))
}

/** The number of days for which answers from a phone that was offline are still accepted after the bank has expired. */
const DAYS_OFFLINE = 30

/** The question of an answer or a place. */
function questionIn(set: SetQuery, id: number, call: Call) {
  if (!hasBought(Number(set.tclassId), call.user, call.db, daysAgo(DAYS_OFFLINE))) checkSet(set, call)
  return questionsIn(set, [id], call)[0] ?? refuse('NOT_FOUND', '试题不存在')
}

const answersTo = (set: SetQuery, testType: number, questionIds: number[] | undefined, { user, db }: Call) =>
  latestAnswers({ uid: user.uid, tclassId: Number(set.tclassId), testTypes: [testType], pointId: set.loreId, questionIds }, db)

function stateOf({ isRight }: LoggedAnswer): AnswerState {
  if (isRight === null) return AnswerState.written
  return isRight ? AnswerState.right : AnswerState.wrong
}

function bodyOf(question: Question, given?: LoggedAnswer): SequenceBody {
  const { stem, ...task } = taskOf(question)
  const { answer, analysis, ...extras } = solutionOf(question)
  return {
    stid: question.id,
    ...task,
    ...extras,
    questionContent: JSON.stringify(stem),
    answerContent: JSON.stringify(answer),
    answerAnalysis: analysis,
    userAnswer: given?.answer.join(isWritten(question.type) ? BLANK_END : ','),
    isError: given && stateOf(given),
  }
}

answer(Exam.SEQUENCE_TEST_CARD, (set, call) => {
  checkSet(set, call)
  const wrongIds = set.isError && wrongIdsOf(Number(set.tclassId), call.user, call.db)
  const questions = questionsFor(set, { ...set, testType: kindOf(set) }, call).filter(({ id }) => !wrongIds || wrongIds.has(id))
  return { datas: questions.map(({ id }) => ({ questionId: id })) }
})

/** The user's answers in a practice. Practice of wrong questions begins without answers each time. */
answer(Exam.SEQUENCE_USER_TEST_CARD, (set, call) => {
  const given = Number(set.type) === TestType.wrongQuestions ? [] : answersTo(set, Number(set.type), undefined, call)
  return Object.fromEntries(given.map(row => [row.questionId, stateOf(row)]))
})

answer(Exam.SEQUENCE_TEST_BY_QUESTION_IDS, (set, call) => {
  checkUnlocked(call)
  checkSet(set, call)
  if (set.questionIds.length > BODIES_AT_MOST) refuseShape()

  const questions = questionsIn(set, set.questionIds, call)
  const ids = questions.map(({ id }) => id)
  const given = new Map(answersTo(set, kindOf(set), ids, call).map(row => [row.questionId, row]))
  const collectIds = collectIdsOf(Collected.question, ids, { uid: call.user.uid, isOwn: set.tikuType === 'person' }, call.db)
  return Object.fromEntries(questions.map(question =>
    [question.id, { ...bodyOf(question, given.get(question.id)), collectId: collectIds.get(question.id) }]))
})

/**
 * Stores an answer. If the same answer is sent again because its reply was lost, it counts
 * once. If users judge their written answer later, the new row replaces the one without a verdict.
 */
answer(Exam.FINISH_QUESTION, (ask, call) => {
  const question = questionIn(ask, ask.stid, call)
  const testType = kindOf(ask)
  const answer = readAnswer(question, ask.groupList)
  const verdict = ask.submitError !== undefined && isSelfAssessed(question)
    ? ownVerdict(question, ask.submitError === AnswerState.right ? pointsOf(question) : 0)
    : undefined

  const [earlier] = ask.isError ? [] : answersTo(ask, testType, [question.id], call)
  if (earlier && String(earlier.answer) === String(answer)) {
    if (!verdict || earlier.isRight !== null) return true
    call.db.delete(answers).where(eq(answers.id, earlier.id)).run()
  }
  logAnswer({ question, answer, testType, verdict }, call.user, call.db)
  return true
})

answer(Exam.NEXT_QUESTION, (ask, call) => {
  const { id: questionId, subjectId: tclassId } = questionIn(ask, ask.stid, call)
  keepPlace({ uid: call.user.uid, tclassId, testType: kindOf(ask), topic: Number(ask.loreId ?? ask.questionType ?? 0), questionId }, call.db)
  return true
})
