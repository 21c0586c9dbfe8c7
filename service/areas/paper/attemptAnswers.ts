import { and, desc, eq, isNotNull } from 'drizzle-orm'
import type { SQLiteColumn } from 'drizzle-orm/sqlite-core'
import { Exam } from '@/api'
import type { AttemptQuery, PaperSheet, QuestionStub } from '@/api/attempt'
import { Collected, HANDED_IN, MODE_CODES, PaperSource } from '@/api/attempt'
import { explanationFilm } from '../../content/films'
import { pointsOf, sectionsOf } from '../../content/paperSections'
import { paperById } from '../../content/papers'
import { questionById } from '../../content/pool'
import { wholeCountry } from '../../content/regions'
import type { Db } from '../../database/connection'
import type { Call } from '../../http/answer'
import { answer, refuse, refuseShape } from '../../http/answer'
import { daysAgo } from '../../time'
import { checkBank } from '../bank/permission'
import { playInfo } from '../video/play'
import type { PaperToSit, TestItem } from './attempts'
import { beginTest, changesAnswers, findTest, handIn, hasMet, isSecret, itemsOf, saveTest, sheetOf, storedPaper, testOf } from './attempts'
import { collectIdsOf } from './collections'
import { DAYS_ON_OFFER, periodicPaperById } from './periodic'
import { isSelfAssessed } from './marking'
import { findQuestions, isOwnQuestion, myAnswerOf, pointNamesOf, solutionOf, taskOf } from './questions'
import { checkPaper, checkUnlocked } from './rights'
import type { Test } from './tables'
import { papers, tests } from './tables'

const noPaper = () => refuse('NOT_FOUND', '试卷不存在或已下架')

function exercisePaper(paperId: number, { user, db }: Call): PaperToSit {
  const paper = db.select().from(papers).where(and(eq(papers.id, paperId), eq(papers.uid, user.uid))).get() ?? noPaper()
  const { tclassId, isOwn, name, testType, questionType, loreId } = paper
  const sections = sectionsOf([...findQuestions(paper.questionIds, paper, db).values()])
  return { source: PaperSource.exercise, paperId, tclassId, isOwn, name, testType, questionType, loreId, sections }
}

const hasTaken = (paperId: number, { user, db }: Call) =>
  !!db.select({ id: tests.id }).from(tests).where(and(eq(tests.uid, user.uid), eq(tests.paperId, paperId))).get()

/**
 * Finds a paper by its id, which is unique across all sources. The `type` of the
 * request is not used, since for a repeated test it is not the source.
 */
function paperToSit(paperId: number, call: Call): PaperToSit {
  const stored = paperById(paperId)
  if (stored) return storedPaper(stored)

  const periodic = periodicPaperById(paperId)
  if (!periodic) return exercisePaper(paperId, call)

  const { subjectId: tclassId, name, testType, minutes, day, questions } = periodic
  const isOnOffer = day.getTime() > daysAgo(DAYS_ON_OFFER + 1) // a page that stays open overnight still offers the paper of its last day
  if (!isOnOffer && !hasTaken(paperId, call)) checkBank(tclassId, call)
  return { source: PaperSource.periodic, paperId, tclassId, name, testType, minutes, sections: sectionsOf(questions) }
}

/** Tells users that their attempt was already handed in. If the reply to the hand-in was lost, they may have changed answers since. */
const refuseLate = () => refuse(HANDED_IN, '这份试卷此前已交卷成功，成绩以交卷时的答案为准')

/** Continues an attempt, or begins a new one. */
function openTest({ paperId, testId, mode, newProvinceCode, provinceCode }: AttemptQuery, call: Call): Test {
  if (!Object.values(MODE_CODES).includes(mode)) refuseShape()

  const earlier = testId ? findTest(testId, call) : undefined
  if (earlier?.endTime) return refuseLate()

  const id = earlier?.paperId ?? Number(paperId)
  const stored = paperById(id)
  if (stored) checkPaper(stored, call)
  if (earlier) {
    return call.db.update(tests).set({ mode, earlierSeconds: earlier.seconds }).where(eq(tests.id, earlier.id)).returning().get()
  }

  const occasion = { uid: call.user.uid, mode, provinceCode: newProvinceCode || provinceCode || wholeCountry.areaCode }
  return beginTest(paperToSit(id, call), occasion, call.db)
}

/** Returns a function that makes the fields of a question that the replies of both SIMPLE_CONTENT and SIMPLE_QUESTIONS have. */
function stubsOf(test: Test, db: Db) {
  const collectIds = collectIdsOf(Collected.question, test.sections.flatMap(({ questionIds }) => questionIds), test, db)
  return ({ question, answer, isRight, isMark, score }: TestItem): QuestionStub => ({
    stid: question.id,
    questionId: question.id,
    questionType: question.type,
    myAnswer: myAnswerOf(question, answer),
    result: isSecret(test) || !question.answers.some(Boolean) || (!test.endTime && !answer.length) ? undefined : !!isRight,
    score: pointsOf(question),
    myScore: isSelfAssessed(question) && isRight !== null ? score : undefined,
    isMark,
    collectId: collectIds.get(question.id),
  })
}

answer(Exam.SIMPLE_CONTENT, (ask, call): PaperSheet => {
  checkUnlocked(call)
  const test = ask.isTest ? openTest(ask, call) : testOf(ask.testId, call)
  const stubOf = stubsOf(test, call.db)
  return {
    recid: test.id,
    tclassId: test.tclassId,
    paperName: test.name,
    testTime: test.minutes ?? undefined,
    paperType: paperById(test.paperId)?.type ?? test.testType,
    bigItemList: sheetOf(test, call.db).map(({ id, title, items }) => ({ btid: id, title, smallItemList: items.map(stubOf) })),
  }
})

answer(Exam.SIMPLE_QUESTIONS, ({ testId, questionIds }, call) => {
  const test = testOf(testId, call)
  const wanted = new Set(questionIds.map(Number))
  const stubOf = stubsOf(test, call.db)
  const bodyOf = (item: TestItem) => ({ ...stubOf(item), ...taskOf(item.question), ...!isSecret(test) && solutionOf(item.question) })
  return Object.fromEntries(itemsOf(test, call.db).filter(item => wanted.has(item.question.id)).map(item => [item.question.id, bodyOf(item)]))
})

answer(Exam.FINISH, (submission, call) => {
  const test = testOf(submission.testId, call)
  if (!test.endTime) handIn(test, submission, call.db)
  else if (changesAnswers(test, submission, call.db)) refuseLate()
  return true
})

answer(Exam.FINISHI_TEMP, (submission, call) => {
  const test = testOf(submission.testId, call)
  if (test.endTime) refuseLate()
  saveTest(test, submission, call.db)
  return true
})

/**
 * The answer to a question. Users may see it if the question is in their own bank, in a
 * bank that they have bought, or in a paper that they have worked on.
 */
answer(Exam.BACK_ANSWER, ({ questionId, tikuType }, call) => {
  const [question = refuse('NOT_FOUND', '试题不存在')]
    = findQuestions([Number(questionId)], { ...call.user, isOwn: tikuType === 'person' }, call.db).values()
  if (!isOwnQuestion(question) && !hasMet(question, call)) checkBank(question.subjectId, call)

  const { answers, analysis, commentary: dbExt, videoId } = question
  return { answer: answers, analysis, lores: pointNamesOf(question), dbExt, videoId }
})

/** The video that explains a question, for users who may see the answer. Half of the sample videos are plain files, the others are in the cloud. */
answer(Exam.QUESTION_VIDEO_INFO, ({ videoId }, call) => {
  const question = questionById(videoId)
  if (!question?.videoId) return refuse('NOT_FOUND', '这道题还没有讲解视频')
  if (!hasMet(question, call)) checkBank(question.subjectId, call)

  return { videoInfo: playInfo({ id: question.id, film: explanationFilm, source: question.id % 2 ? 'MP4' : 'BLW' }, call) }
})

/** A condition on a column. If the app leaves the value out, every attempt matches. */
const fits = (column: SQLiteColumn, asked?: number | string) => asked === undefined || asked === '' ? undefined : eq(column, Number(asked))

/** The latest attempt of the same kind, if it is unfinished. An older unfinished one is not offered after a later one was handed in. */
answer(Exam.LAST_TEST, (ask, { user, db }) => {
  const paperId = ask.paperId || ask.lianxiId
  const ofKind = paperId
    ? fits(tests.paperId, paperId)
    : and(
        fits(tests.tclassId, ask.tclassId),
        fits(tests.testType, ask.lianxiType),
        fits(tests.questionType, ask.questionType),
        ask.loreId ? fits(tests.loreId, ask.loreId) : undefined,
        eq(tests.provinceCode, ask.provinceCode),
      )
  const latest = db.select({ id: tests.id, endTime: tests.endTime }).from(tests)
    .where(and(eq(tests.uid, user.uid), isNotNull(tests.saveTime), ofKind))
    .orderBy(desc(tests.saveTime), desc(tests.id))
    .limit(1)
    .get()
  return latest && !latest.endTime ? latest.id : null
})
