import { integer, sqliteTable, text, uniqueIndex } from 'drizzle-orm/sqlite-core'
import { flag, id, now } from '../../database/columns'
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
  /** "20:30". */
  studyTime: text().notNull().default('20:00'),
  isReminded: flag(),
}, table => [uniqueIndex('examPlans_uid').on(table.uid, table.subjectId)])

/** The question at which somebody has left a practice. */
export const places = sqliteTable('places', {
  id: id(),
  uid: owner(),
  tclassId: integer().notNull(),
  testType: integer().notNull(),
  /** The knowledge point or the question type, where the practice is of one; otherwise 0. */
  topic: integer().notNull(),
  questionId: integer().notNull(),
  addTime: now(),
}, table => [uniqueIndex('places_practice').on(table.uid, table.tclassId, table.testType, table.topic)])
