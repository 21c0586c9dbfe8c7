/** Adds the questions of uploaded documents to a bank, and lists these documents. */
import { and, desc, eq } from 'drizzle-orm'
import { Exam } from '@/api'
import { MOST_QUESTIONS, ParseResult } from '@/api/ownBank'
import type { DraftQuestion } from '@/api/question'
import type { Call } from '../../http/answer'
import { answer, answerSlowly } from '../../http/answer'
import { dateTime } from '../../time'
import { createBank } from './banks'
import { documentQuestions } from './documentQuestions'
import { handToStaff, settleImports } from './manualImports'
import { addQuestions, bankOf, saveOnce } from './store'
import { bankUploads, ownBanks } from './tables'

/** Adds all questions of a document, or none if there are too many. The document gets a record in both cases. */
function importAtOnce(questions: DraftQuestion[], upload: { bankId: number, fileName: string }, { user: { uid }, db }: Call) {
  const taken = questions.length > MOST_QUESTIONS ? [] : questions
  const counts = addQuestions(taken, { id: upload.bankId, uid }, db)
  db.insert(bankUploads).values({ ...upload, ...counts, uid, uploadType: 'self', status: 'FINISHED', finishTime: Date.now() }).run()
  return taken.length || (questions.length ? ParseResult.tooMany : ParseResult.unreadable)
}

answerSlowly(Exam.SAVE_AND_PARSE_USER_TIKU_BY_FILE, async (ask, call) => {
  const commit = (save: () => number) => call.transaction(() => saveOnce(ask, call, save))
  if (!('fileUrl' in ask)) return commit(() => createBank(ask, call))

  bankOf(ask.id, call) // checked before the slow reading, and again below, because the bank may be deleted meanwhile
  const questions = await documentQuestions(await call.uploads.read(ask.fileUrl), call.place)
  const take = ask.uploadType === 'system' ? handToStaff : importAtOnce
  return commit(() => take(questions, { bankId: bankOf(ask.id, call).id, fileName: ask.fileName.trim() }, call))
})

answer(Exam.IMPORT_MY_CLASS, ({ uploadType }, { user, db }) => {
  settleImports(user, db)
  return db.select().from(bankUploads)
    .innerJoin(ownBanks, eq(ownBanks.id, bankUploads.bankId))
    .where(and(eq(bankUploads.uid, user.uid), eq(bankUploads.uploadType, uploadType)))
    .orderBy(desc(bankUploads.id))
    .all()
    .map(({ bankUploads: { id, fileName, status, added, unanswered, rejectReason, addTime, finishTime }, ownBanks: bank }) => ({
      id,
      userUploadId: bank.id,
      tikuName: bank.name,
      isTop: Number(bank.isTop),
      fileName,
      status,
      xcounts: added,
      unanswered,
      rejectReason: rejectReason ?? undefined,
      createTime: dateTime(addTime),
      finishTime: finishTime ? dateTime(finishTime) : undefined,
    }))
})
