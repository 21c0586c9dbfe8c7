/*
 * Keeps the exams that each user follows, one record for each user and exam. Following adds a
 * record and then runs the steps that other areas have registered with `onFollow`. Pinning and
 * cancelling work on the ids of these records, not on exam ids.
 */
import { and, eq, inArray } from 'drizzle-orm'
import { Exam } from '@/api'
import { examOf } from '../../content/catalogue'
import type { Call } from '../../http/answer'
import { answer, refuse } from '../../http/answer'
import { followedExams } from './tables'

type Welcome = (examId: number, call: Call) => void

const welcomes: Welcome[] = []

/** Adds a step that another area runs when a user begins to follow an exam. */
export const onFollow = (welcome: Welcome) => void welcomes.push(welcome)

answer(Exam.ATTEND_EXAM, ({ tclassIds }, call) => {
  for (const classId of tclassIds) {
    const exam = examOf(classId) ?? refuse('NO_EXAM', '该考试不存在')
    // An exam that is already followed causes a conflict and changes nothing, so the steps below
    // run only for a new record.
    const { changes } = call.db.insert(followedExams).values({ uid: call.user.uid, examId: exam.id }).onConflictDoNothing().run()
    if (changes > 0) welcomes.forEach(welcome => welcome(exam.id, call))
  }
  return true
})

/**
 * The condition on the user keeps a call from touching the records of others, whatever ids it
 * sends.
 */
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
