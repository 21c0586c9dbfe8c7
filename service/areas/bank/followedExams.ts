import { desc, eq } from 'drizzle-orm'
import { Exam } from '@/api'
import { classById, examOf } from '../../content/catalogue'
import { answer, refuse } from '../../http/answer'
import { followedExams } from './tables'

/** The pinned ones first, then the latest. */
answer(Exam.GET_ATTEND_EXAM_LIST, (_, { user, db }) => db.select().from(followedExams)
  .where(eq(followedExams.uid, user.uid))
  .orderBy(desc(followedExams.isTop), desc(followedExams.id))
  .all()
  .map(({ id, examId, isTop }) => ({ id, tclassId: examId, tclassName: classById(examId)?.name ?? '', isTop: Number(isTop) })))

answer(Exam.ATTEND_EXAM, ({ tclassIds }, { user, db }) => {
  for (const classId of tclassIds) {
    const exam = examOf(classId) ?? refuse('NO_EXAM', '该考试不存在')
    db.insert(followedExams).values({ uid: user.uid, examId: exam.id }).onConflictDoNothing().run()
  }
  return true
})
