/** Counts the figures on the home page of a bank: numbers of questions and papers, and what the user has done. */
import { and, eq, isNotNull } from 'drizzle-orm'
import { Exam } from '@/api'
import { Collected, QUESTION_NOTE, TestType } from '@/api/attempt'
import type { SubjectCounts } from '@/api/bank'
import { classById } from '../../content/catalogue'
import { papersOf, PaperType } from '../../content/papers'
import { questionsOf } from '../../content/pool'
import type { Question } from '../../content/types'
import type { Db } from '../../database/connection'
import { countOf } from '../../database/paging'
import { answer, refuse } from '../../http/answer'
import type { Somebody } from '../account/tables'
import { latestAnswers } from '../paper/log'
import { ownQuestionsOf } from '../paper/questions'
import { isRecord } from '../paper/records'
import { collections, notes, tests, wrongQuestions } from '../paper/tables'
import { pointPractice } from './points'

const pointCount = (rows: { pointId: number }[]) => new Set(rows.map(({ pointId }) => pointId)).size

/** The user's figures. Answers to questions of other banks are left out, because a user cannot have done more than the bank has. */
function progressIn(tclassId: number, bank: Question[], { uid }: Somebody, db: Db): Partial<SubjectCounts> {
  const inBank = new Set(bank.map(({ id }) => id))
  const answered = (...testTypes: number[]) =>
    latestAnswers({ uid, tclassId, testTypes }, db).filter(({ questionId }) => inBank.has(questionId))
  const mine = (table: typeof tests | typeof notes | typeof collections | typeof wrongQuestions) =>
    and(eq(table.uid, uid), eq(table.tclassId, tclassId))
  const handedIn = (testType: number) => countOf(tests, and(mine(tests), eq(tests.testType, testType), isNotNull(tests.endTime)), db)

  return {
    errorCounts: countOf(wrongQuestions, mine(wrongQuestions), db),
    collectCounts: countOf(collections, and(mine(collections), eq(collections.type, Collected.question)), db),
    bjcounts: countOf(notes, and(mine(notes), eq(notes.type, QUESTION_NOTE)), db),
    testCounts: countOf(tests, and(mine(tests), isRecord), db),
    signCount: handedIn(TestType.daily),
    weekCount: handedIn(TestType.weekly),
    loreCount: pointCount(answered(...pointPractice())),
    aiCount: answered(TestType.intelligent).length,
    sequenceCount: answered(TestType.sequence).length,
    typeCount: answered(TestType.questionType).length,
  }
}

answer(Exam.GET_TCLASS_COUNTS_BY_ID, ({ tclassId, provinceCode: region, tikuType }, call) => {
  const { visitor, db } = call
  const id = Number(tclassId)
  if (tikuType === 'person') {
    const bank = ownQuestionsOf({ bankId: id }, call.user, db)
    return { xcounts: bank.length, ...progressIn(id, bank, call.user, db) }
  }

  const { name } = classById(id) ?? refuse('NOT_FOUND', '该科目不存在')
  const bank = questionsOf(id, { region })
  return {
    className: name,
    xcounts: bank.length,
    zcounts: papersOf(id, { region, type: PaperType.past }).length,
    mcounts: papersOf(id, { region, type: PaperType.mock }).length,
    lcounts: pointCount(bank),
    ...visitor && progressIn(id, bank, visitor, db),
  }
})
