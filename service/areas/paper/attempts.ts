/** Begins attempts at papers, saves them, hands them in, and reads them again. */
import { isDeepStrictEqual } from 'node:util'
import { and, eq } from 'drizzle-orm'
import type { ModeCode, TestSubmission } from '@/api/attempt'
import { MODE_CODES, PaperSource, TestMode } from '@/api/attempt'
import { PAPER_KINDS } from '@/api/paper'
import type { PaperSection } from '../../content/paperSections'
import type { Paper } from '../../content/papers'
import type { Question } from '../../content/types'
import type { Db } from '../../database/connection'
import type { Call } from '../../http/answer'
import { refuse } from '../../http/answer'
import type { Somebody } from '../account/tables'
import { logAnswer } from './log'
import type { Verdict } from './marking'
import { readAnswer, verdictOn } from './marking'
import { findQuestions } from './questions'
import type { Test } from './tables'
import { answers, tests } from './tables'
import { enterWrongBook } from './wrongBook'

/** Limit for the working time of one visit, in seconds. */
const SECONDS_AT_MOST = 24 * 60 * 60

/** A paper from any source, with the fields that an attempt copies from it. */
export interface PaperToSit extends Pick<Test, 'source' | 'paperId' | 'tclassId' | 'name' | 'testType'>,
  Partial<Pick<Test, 'isOwn' | 'minutes' | 'questionType' | 'loreId'>> {
  sections: PaperSection[]
}

export const storedPaper = ({ id, subjectId, name, type, minutes, sections }: Paper): PaperToSit =>
  ({ source: PaperSource.stored, paperId: id, tclassId: subjectId, name, testType: PAPER_KINDS[type].testType, minutes, sections })

interface Occasion extends Somebody {
  mode: ModeCode
  provinceCode: string
  startTime?: number
}

export function beginTest(paper: PaperToSit, occasion: Occasion, db: Db): Test {
  const sections = paper.sections.map(({ id, title, questions }) => ({ id, title, questionIds: questions.map(question => question.id) }))
  return db.insert(tests).values({ ...paper, ...occasion, sections, draft: {}, markedIds: [] }).returning().get()
}

export const findTest = (testId: number | string, { user, db }: Call) =>
  db.select().from(tests).where(and(eq(tests.id, Number(testId)), eq(tests.uid, user.uid))).get()

/** An attempt of the user. Attempts of other users are treated as missing. */
export const testOf = (testId: number | string, call: Call) => findTest(testId, call) ?? refuse('NOT_FOUND', '测试记录不存在')

export function handedInTestOf(testId: number | string, call: Call) {
  const test = testOf(testId, call)
  return test.endTime ? test : refuse('NOT_FINISHED', '这次测试还没有交卷')
}

/** Whether the right answers are still secret, because the exam is running. */
export const isSecret = ({ mode, endTime }: Test) => mode === MODE_CODES[TestMode.exam] && !endTime

/** Whether a question is in one of the user's attempts whose answers are not secret. */
export function hasMet({ id, subjectId }: Question, { user, db }: Call) {
  const attempts = db.select().from(tests).where(and(eq(tests.uid, user.uid), eq(tests.tclassId, subjectId))).all()
  return attempts.some(test => !isSecret(test) && test.sections.some(({ questionIds }) => questionIds.includes(id)))
}

/** A question of an attempt, with the user's answer and its mark. A question without an answer is not right and has no points. */
export interface TestItem extends Verdict {
  question: Question
  /** Empty if the user has not answered. */
  answer: string[]
  isMark: boolean
}

/** The paper of an attempt with the user's answers. After the hand-in, they come from the log. */
export function sheetOf(test: Test, db: Db): { id: number, title: string, items: TestItem[] }[] {
  const questions = findQuestions(test.sections.flatMap(({ questionIds }) => questionIds), test, db)
  const logged = new Map(db.select().from(answers).where(eq(answers.testId, test.id)).all().map(row => [row.questionId, row]))

  function itemOf(question: Question): TestItem {
    const row = logged.get(question.id)
    const answer = row?.answer ?? test.draft[question.id] ?? []
    const { isRight, score } = row ?? verdictOn(question, answer)
    return { question, answer, isRight, score, isMark: test.markedIds.includes(question.id) }
  }

  return test.sections.map(({ id, title, questionIds }) =>
    ({ id, title, items: questionIds.flatMap(questionId => questions.get(questionId) ?? []).map(itemOf) }))
}

export const itemsOf = (test: Test, db: Db) => sheetOf(test, db).flatMap(({ items }) => items)

type Submission = Omit<TestSubmission, 'testId'>

/** The answers and marks after a submission. Questions that are not in the submission keep theirs. */
function revised(items: TestItem[], { answerList }: Submission) {
  const entries = new Map(answerList.map(entry => [Number(entry.stid), entry]))
  return items.map(({ question, answer, isMark }) => {
    const entry = entries.get(question.id)
    return { id: question.id, ...entry ? { answer: readAnswer(question, entry.groupList), isMark: !!entry.isMark } : { answer, isMark } }
  })
}

export function changesAnswers(test: Test, submission: Submission, db: Db): boolean {
  const items = itemsOf(test, db)
  return revised(items, submission).some(({ answer }, at) => !isDeepStrictEqual(answer, items[at].answer))
}

/** Saves the answers and marks of a visit. An attempt in recite mode becomes practice when the user has answered a question. */
export function saveTest(test: Test, submission: Submission, db: Db, saveTime = Date.now()): Test {
  const items = revised(itemsOf(test, db), submission)
  const hasPractised = test.mode === MODE_CODES[TestMode.recite] && items.some(({ answer }) => answer.length)
  return db.update(tests).set({
    mode: hasPractised ? MODE_CODES[TestMode.answer] : test.mode,
    draft: Object.fromEntries(items.filter(({ answer }) => answer.length).map(({ id, answer }) => [id, answer])),
    markedIds: items.filter(({ isMark }) => isMark).map(({ id }) => id),
    seconds: test.earlierSeconds + Math.min(SECONDS_AT_MOST, Math.max(0, Math.round(submission.realTime) || 0)),
    saveTime,
  }).where(eq(tests.id, test.id)).returning().get()
}

/**
 * Marks the answers and moves them into the log. With an empty `errorFlag`, open questions enter the
 * wrong-question book too, since the app shows this choice as selected at first.
 */
export function handIn(test: Test, submission: Submission, db: Db, endTime = Date.now()) {
  const entersOpenOnes = submission.errorFlag === 1 || submission.errorFlag === ''
  for (const { question, answer } of itemsOf(saveTest(test, submission, db, endTime), db)) {
    if (answer.length) logAnswer({ question, answer, testType: test.testType, testId: test.id, addTime: endTime }, test, db)
    else if (entersOpenOnes && question.answers.some(Boolean)) enterWrongBook(question, answer, test, db, endTime)
  }
  db.update(tests).set({ draft: {}, endTime }).where(eq(tests.id, test.id)).run()
}
