/** The list of a user's attempts. */
import { and, desc, eq, inArray, isNotNull, max, or } from 'drizzle-orm'
import { Exam } from '@/api'
import type { BankKind } from '@/api/attempt'
import { MODE_CODES, PaperSource, TestMode } from '@/api/attempt'
import type { RecordClass, TestRecord, TestRecordQuery } from '@/api/records'
import { classById, classesOnPath } from '../../content/catalogue'
import { paperById } from '../../content/papers'
import type { Db } from '../../database/connection'
import { pageFrom } from '../../database/paging'
import { answer, refuse } from '../../http/answer'
import { dateTime } from '../../time'
import type { Somebody } from '../account/tables'
import type { TestItem } from './attempts'
import { itemsOf } from './attempts'
import { isSelfAssessed } from './marking'
import { ownBankName } from './questions'
import type { Test } from './tables'
import { tests } from './tables'

/** The condition for attempts in the list: they were saved, or they are in recite mode, which saves nothing. */
export const isRecord = or(isNotNull(tests.saveTime), eq(tests.mode, MODE_CODES[TestMode.recite]))

const recordsOf = ({ uid }: Somebody, { tikuType }: BankKind) => and(eq(tests.uid, uid), eq(tests.isOwn, tikuType === 'person'), isRecord)

export function subjectClass(id: number): RecordClass[] {
  const path = classesOnPath(classById(id)?.classPath ?? '')
  return [{ id, pathName: path.map(({ name }) => name).join('-'), shortPathName: path.map(({ shortName }) => shortName).join('-') }]
}

export function ownClass(id: number, person: Somebody, db: Db): RecordClass[] {
  const name = ownBankName(id, person, db)
  return name === undefined ? [] : [{ id, pathName: `个人题库-${name}` }]
}

/** The subjects or own banks of the user's attempts. The one with the latest attempt comes first. */
answer(Exam.TEST_CLASS_LIST, (kind, { user, db }) => db.select({ id: tests.tclassId }).from(tests)
  .where(recordsOf(user, kind))
  .groupBy(tests.tclassId)
  .orderBy(desc(max(tests.startTime)))
  .all()
  .flatMap(({ id }) => kind.tikuType === 'person' ? ownClass(id, user, db) : subjectClass(id)))

/**
 * Whether users can estimate their score in a recent exam: the paper is handed in, and has written
 * answers to score. The mode "gf" marks such an attempt, but only in replies to requests with `isGufen`.
 */
const isEstimation = ({ source, paperId, endTime }: Test, items: TestItem[]) => source === PaperSource.stored
  && !!endTime
  && !!paperById(paperId)?.isForEstimation
  && items.some(({ question }) => isSelfAssessed(question))

/**
 * An attempt in the list. The number of right answers is secret until the hand-in. As in
 * the report, written answers that users score themselves are not counted.
 */
function recordOf(test: Test, { isGufen }: TestRecordQuery, db: Db): TestRecord {
  const items = itemsOf(test, db)
  return {
    id: test.id,
    pid: test.paperId,
    paperName: test.name,
    testType: test.testType,
    mode: isGufen && isEstimation(test, items) ? 'gf' : test.mode,
    iscomplete: Number(!!test.endTime),
    startTime: dateTime(test.startTime),
    tclassId: test.tclassId,
    totalQuestion: items.length,
    rightQuestion: test.endTime ? items.filter(({ question, isRight }) => isRight && !isSelfAssessed(question)).length : undefined,
    unscoredCount: test.endTime ? items.filter(({ question, answer, isRight }) => isSelfAssessed(question) && answer.length && isRight === null).length : undefined,
    newProvinceCode: test.provinceCode,
    classLoreid: test.loreId ?? undefined,
  }
}

answer(Exam.TEST_LIST, (ask, { user, db }) => pageFrom(tests, {
  where: and(recordsOf(user, ask), eq(tests.tclassId, ask.tclassId)),
  orderBy: [desc(tests.startTime), desc(tests.id)],
  page: ask.pageNum,
  size: ask.pageSize,
  show: test => recordOf(test, ask, db),
}, db))

/** Deletes attempts from the list. Their answers stay in the log, so no figure changes. */
answer(Exam.DELETE_TEST_REC, (ask, { user, db }) => {
  const named = and(recordsOf(user, ask), eq(tests.tclassId, ask.tclassId), inArray(tests.id, ask.pks.map(Number)))
  const { changes } = db.delete(tests).where(named).run()
  return changes > 0 || refuse('NOT_FOUND', '测试记录不存在')
})
