import { integer, sqliteTable, text, uniqueIndex } from 'drizzle-orm/sqlite-core'
import { id } from '../../database/columns'
import { owner } from '../account/tables'

/** What somebody means to do each day in a subject, until the exam. */
export const examPlans = sqliteTable('examPlans', {
  id: id(),
  uid: owner(),
  subjectId: integer().notNull(),
  /** "2027-06-01". */
  examDate: text().notNull(),
  /** Questions a day, and the accuracy in per cent. */
  qcount: integer().notNull(),
  qrate: integer().notNull(),
}, table => [uniqueIndex('examPlans_uid').on(table.uid, table.subjectId)])
