/** Counts and clears the user's answers in sequence, question-type and intelligent practice. */
import { Exam } from '@/api'
import { TestType } from '@/api/attempt'
import { byType, traitsOf } from '@/api/question'
import type { BankQuery, Progress } from '@/api/sequence'
import { provinceByCode } from '../../content/regions'
import type { Call } from '../../http/answer'
import { answer, refuseShape } from '../../http/answer'
import { questionsFor } from '../paper/exercises'
import { figuresOf, latestAnswers, studyDays } from '../paper/log'
import type { LoggedAnswer } from '../paper/tables'
import { placesIn, startAfresh } from './places'

/**
 * The questions of a bank, and the user's latest answers to them. Without `testType`, answers of all
 * kinds of practice count. Answers to questions that are no longer in the bank never count.
 */
function workOn(bank: BankQuery, testType: number | undefined, call: Call) {
  const questions = questionsFor(bank, { testType: testType ?? TestType.sequence }, call)
  const ids = new Set(questions.map(({ id }) => id))
  const scope = { uid: call.user.uid, tclassId: Number(bank.tclassId), testTypes: testType ? [testType] : undefined }
  return { questions, scope, given: latestAnswers(scope, call.db).filter(({ questionId }) => ids.has(questionId)) }
}

answer(Exam.TEST_QUESTION_STATIS, (ask, call) => {
  const testType = Number(ask.type) || refuseShape()
  const { questions, scope, given } = workOn(ask, testType, call)
  const placeOf = placesIn(scope, call.db)

  function progressOf(answers: LoggedAnswer[], topic?: number): Progress {
    const { count, wrong } = figuresOf(answers)
    return { count, errorCount: wrong, questionId: placeOf(answers, topic) }
  }

  if (testType % 100 !== TestType.questionType) return { testData: progressOf(given), total: questions.length }

  return {
    testData: byType(type => progressOf(given.filter(({ questionType }) => questionType === type), type)),
    typeData: byType(type => questions.filter(question => question.type === type).length),
    attrMap: ask.paperType && byType(type => traitsOf(type).name),
  }
})

function studyOf(bank: BankQuery, testType: number | undefined, call: Call) {
  const { questions, scope, given } = workOn(bank, testType, call)
  const { count, rightRate } = figuresOf(given)
  return { xcounts: questions.length, qcount: count, rightRate, studyDays: studyDays(scope, call.db).length }
}

/**
 * The user's figures for the questions of the whole country. `provinceStudy` has the figures for a province,
 * including its own questions. `xcounts` is the number of questions in the province.
 */
answer(Exam.SUBJECT_DETAIL, (ask, call) => {
  const testType = Number(ask.testType) || undefined
  const national = studyOf({ ...ask, provinceCode: undefined }, testType, call)
  const province = provinceByCode(ask.provinceCode ?? '')
  if (!province) return national

  const { xcounts, ...regional } = studyOf(ask, testType, call)
  return { ...national, xcounts, provinceStudy: { [province.areaCode]: regional } }
})

answer(Exam.CLEAR_SEQUENCE_TEST, ({ tclassId, testType, questionType }, { user, db }) => {
  startAfresh({ uid: user.uid, tclassId: Number(tclassId), testTypes: [Number(testType) || refuseShape()], questionType }, db)
  return true
})

answer(Exam.CLEAR_CLASS_TEST, ({ tclassId }, { user, db }) => {
  startAfresh({ uid: user.uid, tclassId: Number(tclassId) }, db)
  return true
})
