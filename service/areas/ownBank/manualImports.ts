/** Sells manual imports, and imitates the staff: the service itself reads the document, and adds the questions after `STAFF_TIME`. */
import { and, eq, lte, ne } from 'drizzle-orm'
import { Exam } from '@/api'
import { IMPORT_ORDER, lacksPurchase, MOST_QUESTIONS } from '@/api/ownBank'
import type { DraftQuestion } from '@/api/question'
import { importPackages } from '../../content/imports'
import type { Db } from '../../database/connection'
import { countOf } from '../../database/paging'
import type { Call } from '../../http/answer'
import { answer, refuse } from '../../http/answer'
import { sumOf } from '../../numbers'
import type { Somebody } from '../account/tables'
import { notForSale, sell } from '../purchase/products'
import { rightsTo } from '../purchase/rights'
import type { OrderLine } from '../purchase/tables'
import { addQuestions } from './store'
import type { BankUpload } from './tables'
import { bankUploads } from './tables'

const STAFF_TIME = 60 * 1000

export const NOT_BOUGHT = '人工导题次数不足，请购买后再次提交。'
const NOTHING_FOUND = `未能导入：文档须包含题号、题目和答案，且不超过${MOST_QUESTIONS}道题。本次不消耗次数。`

const packageOf = (productId: number) => importPackages.find(({ id }) => id === Number(productId))

export function importLine(productId: number): OrderLine {
  const { id, packageName, price } = packageOf(productId) ?? notForSale()
  return { kind: 'import', productId: id, name: packageName, price }
}

sell('import', { ordered: { orderType: IMPORT_ORDER, goodsOf: ids => ({ lines: ids.map(importLine) }) } })

answer(Exam.GET_USER_UPLOAD_PACKAGE_LIST, () => importPackages.map(({ id, packageName, price }) => ({ id, packageName, price })))

const importsOf = ({ uid }: Somebody) => and(eq(bankUploads.uid, uid), eq(bankUploads.uploadType, 'system'))
const isPending = eq(bankUploads.status, 'PENDING')

const change = (id: number, columns: Partial<BankUpload>, db: Db) => db.update(bankUploads).set(columns).where(eq(bankUploads.id, id)).run()

/** Adds the questions of all documents that the staff have finished by now. */
export function settleImports(person: Somebody, db: Db) {
  const due = db.select().from(bankUploads).where(and(importsOf(person), isPending, lte(bankUploads.dueTime, Date.now()))).all()
  for (const { id, uid, bankId, questions, dueTime } of due) {
    const counts = addQuestions(questions ?? [], { id: bankId!, uid }, db) // a bank with a pending document cannot be deleted
    const outcome: Partial<BankUpload> = counts.added ? { status: 'FINISHED' } : { status: 'REJECTED', rejectReason: NOTHING_FOUND }
    change(id, { ...counts, questions: null, finishTime: dueTime, ...outcome }, db)
  }
}

/** Number of manual imports that the user can still use. Rejected documents do not count. */
function importsLeft(person: Somebody, db: Db) {
  settleImports(person, db)
  const bought = sumOf(rightsTo('import', person, db), ({ productId }) => packageOf(productId)?.imports ?? 0)
  return bought - countOf(bankUploads, and(importsOf(person), ne(bankUploads.status, 'REJECTED')), db)
}

answer(Exam.GET_UPLOAD_COUNT, (_, { user, db }) => importsLeft(user, db))

/** The state of a document that has just been handed in. The staff accept only one document at a time. */
function reception({ user, db }: Call) {
  const isPaid = importsLeft(user, db) > 0
  if (countOf(bankUploads, and(importsOf(user), isPending), db)) refuse('PENDING_ERROR', '已有文件正在处理，请耐心等待')

  return isPaid
    ? { status: 'PENDING' as const, dueTime: Date.now() + STAFF_TIME, rejectReason: null, finishTime: null }
    : { status: 'REJECTED' as const, rejectReason: NOT_BOUGHT, finishTime: Date.now() }
}

/** Hands a document to the staff, and returns the id of its record. */
export const handToStaff = (questions: DraftQuestion[], upload: { bankId: number, fileName: string }, call: Call) => call.db
  .insert(bankUploads)
  .values({ ...upload, ...reception(call), uid: call.user.uid, uploadType: 'system', questions: questions.length > MOST_QUESTIONS ? [] : questions })
  .returning({ id: bankUploads.id })
  .get().id

answer(Exam.REPEAT_SUBMIT_USER_UPLOAD, ({ id }, call) => {
  const upload = call.db.select().from(bankUploads).where(and(importsOf(call.user), eq(bankUploads.id, Number(id)))).get()
  if (upload?.status === 'PENDING') return true // the app repeats the request, because the reply was lost
  if (!upload?.bankId || !lacksPurchase(upload)) return refuse('NOT_FOUND', '该文档不能再次提交')

  change(upload.id, reception(call), call.db)
  return true
})
