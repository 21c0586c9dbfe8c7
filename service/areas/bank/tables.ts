import { integer, sqliteTable, text, uniqueIndex } from 'drizzle-orm/sqlite-core'
import { flag, id, now } from '../../database/columns'
import { owner } from '../account/tables'

export const followedExams = sqliteTable('followedExams', {
  id: id(),
  uid: owner(),
  examId: integer().notNull(),
  isTop: flag(),
  addTime: now(),
}, table => [uniqueIndex('followedExams_uid').on(table.uid, table.examId)])

/** The words with which people have found an exam. The people are not stored. */
export const examSearches = sqliteTable('examSearches', {
  id: id(),
  keyword: text().notNull(),
  classId: integer().notNull(),
  addTime: now(),
})
