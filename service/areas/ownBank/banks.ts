/** Lists, creates, changes and deletes the user's own banks. */
import { and, desc, eq, max } from 'drizzle-orm'
import { Exam } from '@/api'
import type { NewBank, PersonBank } from '@/api/ownBank'
import { BANK_NAME_LENGTH } from '@/api/ownBank'
import type { Db } from '../../database/connection'
import { countOf } from '../../database/paging'
import type { Call } from '../../http/answer'
import { answer, refuse } from '../../http/answer'
import { idsIn } from '../../http/protocol'
import { dateTime } from '../../time'
import { answers, collections, notes, papers, tests, wrongQuestions } from '../paper/tables'
import { alsoOpen } from '../purchase/rights'
import { settleImports } from './manualImports'
import { bankOf, findBank } from './store'
import { bankUploads, ownBanks, ownQuestions } from './tables'

/** Users need no purchase for their own banks. */
alsoOpen('bank', (id, person, db) => !!findBank(id, person, db))

const checked = (name: string) =>
  name.trim() && name.length <= BANK_NAME_LENGTH ? name : refuse('NAME_ERROR', `请输入题库名称，不超过${BANK_NAME_LENGTH}个字`)

export const createBank = ({ tikuName, introduction }: NewBank, { user, db }: Call) =>
  db.insert(ownBanks).values({ uid: user.uid, name: checked(tikuName), introduction }).returning().get().id

function recordOf({ id, uid, name, isTop, addTime }: typeof ownBanks.$inferSelect, db: Db): PersonBank {
  const { practised } = db.select({ practised: max(answers.addTime) }).from(answers)
    .where(and(eq(answers.uid, uid), eq(answers.tclassId, id)))
    .get()!
  return {
    id,
    tikuName: name,
    isTop: Number(isTop),
    xcounts: countOf(ownQuestions, eq(ownQuestions.userUploadId, id), db),
    createTime: dateTime(addTime),
    testTime: practised ? dateTime(practised) : undefined,
  }
}

/** The user's banks: pinned banks first, then the latest. */
function banksOf({ user, db }: Call) {
  settleImports(user, db)
  return db.select().from(ownBanks).where(eq(ownBanks.uid, user.uid)).orderBy(desc(ownBanks.isTop), desc(ownBanks.id)).all()
}

answer(Exam.GET_USER_TIKU_LIST, (_, call) => banksOf(call).map(bank => recordOf(bank, call.db)))
answer(Exam.GET_USER_TIKU_BY_ID, ({ id }, call) => banksOf(call).filter(bank => bank.id === id).map(bank => recordOf(bank, call.db)))
answer(Exam.MY_CLASS, (_, call) => banksOf(call).map(({ id, name, addTime }) => ({ id, className: name, createTime: dateTime(addTime) })))

function change(id: number, columns: { name: string } | { isTop: boolean }, call: Call) {
  call.db.update(ownBanks).set(columns).where(eq(ownBanks.id, bankOf(id, call).id)).run()
  return true
}

answer(Exam.UPDATE_IS_TOP, ({ id, isTop }, call) => change(id, { isTop: isTop === 1 }, call))
answer(Exam.UPDATE_TIKU_NAME, ({ id, tikuName }, call) => change(id, { name: checked(tikuName) }, call))

function pendingCount(bankId: number, { user, db }: Call) {
  settleImports(user, db)
  return countOf(bankUploads, and(eq(bankUploads.bankId, bankId), eq(bankUploads.status, 'PENDING')), db)
}

answer(Exam.PENDING_COUNT, ({ id }, call) => pendingCount(bankOf(id, call).id, call))

/** Also deletes the user's answers, tests and notes in the bank. A missing bank is no error, because the app may repeat a request. */
answer(Exam.USER_UPLOAD_DELETE, ({ pks }, call) => {
  const { user, db } = call
  for (const { id } of idsIn(pks).flatMap(id => findBank(id, user, db) ?? [])) {
    if (pendingCount(id, call) > 0) refuse('PENDING_ERROR', '该题库正在处理中，禁止删除！')

    for (const table of [answers, tests, papers, wrongQuestions, collections, notes]) {
      db.delete(table).where(and(eq(table.uid, user.uid), eq(table.tclassId, id))).run()
    }
    db.delete(ownBanks).where(eq(ownBanks.id, id)).run()
  }
})
