import { desc, eq, max } from 'drizzle-orm'
import { Exam } from '@/api'
import { classById } from '../../content/catalogue'
import { answer } from '../../http/answer'
import { wrongQuestions } from '../paper/tables'
import { findBank } from './store'

/** The user's own banks, or the subjects, in which the user has wrong questions. The latest mistake decides which is first. */
answer(Exam.ERROR_QUESTION_CLASS_LIST, ({ tikuType }, { user, db }) => db.select({ id: wrongQuestions.tclassId }).from(wrongQuestions)
  .where(eq(wrongQuestions.uid, user.uid))
  .groupBy(wrongQuestions.tclassId)
  .orderBy(desc(max(wrongQuestions.addTime)))
  .all()
  .flatMap(({ id }) => {
    const found = tikuType === 'person' ? findBank(id, user, db) : classById(id)
    return found ? [{ id, name: found.name }] : []
  }))
