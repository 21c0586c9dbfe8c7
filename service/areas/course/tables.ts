import { index, integer, sqliteTable, text, uniqueIndex } from 'drizzle-orm/sqlite-core'
import { id, now } from '../../database/columns'
import { owner } from '../account/tables'

/** Lessons that people have begun. A lesson that is begun again gets a new row, so the largest id is the lesson that was studied last. */
export const studiedLessons = sqliteTable('studiedLessons', {
  id: id(),
  uid: owner(),
  courseId: integer().notNull(),
  lessonId: integer().notNull(),
  addTime: now(),
}, table => [uniqueIndex('studiedLessons_lesson').on(table.uid, table.courseId, table.lessonId)])

export const courseNotes = sqliteTable('courseNotes', {
  id: id(),
  uid: owner(),
  courseId: integer().notNull(),
  lessonId: integer().notNull(),
  /** The subject under which the note is listed. */
  tclassId: integer().notNull(),
  content: text().notNull(),
  addTime: now(),
}, table => [index('courseNotes_uid').on(table.uid, table.lessonId)])

export const favouriteCourses = sqliteTable('favouriteCourses', {
  id: id(),
  uid: owner(),
  courseId: integer().notNull(),
  tclassId: integer().notNull(),
  addTime: now(),
}, table => [uniqueIndex('favouriteCourses_course').on(table.uid, table.courseId)])
