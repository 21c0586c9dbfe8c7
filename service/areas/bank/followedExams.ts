import { and, eq, inArray } from 'drizzle-orm'
import { Exam } from '@/api'
import { examOf } from '../../content/catalogue'
import type { Call } from '../../http/answer'
import { answer, refuse } from '../../http/answer'
import { followedExams } from './tables'

answer(Exam.ATTEND_EXAM, ({ tclassIds }, { user, db }) => {
  for (const classId of tclassIds) {
    const exam = examOf(classId) ?? refuse('NO_EXAM', '该考试不存在')
    db.insert(followedExams).values({ uid: user.uid, examId: exam.id }).onConflictDoNothing().run()
  }
  return true
})

const recordsOf = (ids: number[], { user }: Call) => and(eq(followedExams.uid, user.uid), inArray(followedExams.id, ids.map(Number)))

function pin(ids: number[], isTop: boolean, call: Call) {
  const { changes } = call.db.update(followedExams).set({ isTop }).where(recordsOf(ids, call)).run()
  return changes > 0 || refuse('NOT_FOUND', '您没有关注该题库')
}

answer(Exam.TOP_ATTEND_EXAM, ({ ids }, call) => pin(ids, true, call))
answer(Exam.CANCEL_TOP_ATTEND_EXAM, ({ ids }, call) => pin(ids, false, call))

answer(Exam.CANCEL_ATTEND_EXAM, ({ ids }, call) => {
  call.db.delete(followedExams).where(recordsOf(ids, call)).run()
})
