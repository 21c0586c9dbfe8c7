import { integer, sqliteTable, text, uniqueIndex } from 'drizzle-orm/sqlite-core'
import { flag, id, now } from '../../database/columns'
import { owner } from '../account/tables'

/** Study plans: what a user wants to do each day in a subject until the exam. */
export const examPlans = sqliteTable('examPlans', {
  id: id(),
  uid: owner(),
  subjectId: integer().notNull(),
  /** For example "2027-06-01". */
  examDate: text().notNull(),
  /** The user's goals: the number of questions a day, and the share of right answers in percent. */
  qcount: integer().notNull(),
  qrate: integer().notNull(),
  /** For example "20:30". */
  studyTime: text().notNull().default('20:00'),
  isReminded: flag(),
}, table => [uniqueIndex('examPlans_uid').on(table.uid, table.subjectId)])

/** The question at which a user has left a practice. */
export const places = sqliteTable('places', {
  id: id(),
  uid: owner(),
  tclassId: integer().notNull(),
  testType: integer().notNull(),
  /** The knowledge point or question type to which the practice is limited, or 0. */
  topic: integer().notNull(),
  questionId: integer().notNull(),
  addTime: now(),
}, table => [uniqueIndex('places_practice').on(table.uid, table.tclassId, table.testType, table.topic)])
