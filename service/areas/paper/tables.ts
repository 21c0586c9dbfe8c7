import { index, integer, sqliteTable, text } from 'drizzle-orm/sqlite-core'
import { id, json, now } from '../../database/columns'
import { owner } from '../account/tables'

/** A paper that somebody had made for practice. */
export const papers = sqliteTable('papers', {
  id: id(),
  uid: owner(),
  tclassId: integer().notNull(),
  name: text().notNull(),
  /** The kind of practice, such as 3 for a knowledge point. */
  testType: integer().notNull(),
  questionIds: json<number[]>().notNull(),
  addTime: now(),
}, table => [index('papers_uid').on(table.uid)])

/** One go at a paper, under way until it is handed in. */
export const tests = sqliteTable('tests', {
  id: id(),
  uid: owner(),
  paperId: integer().notNull(),
  tclassId: integer().notNull(),
  testType: integer().notNull(),
  questionType: text(),
  loreId: integer(),
  provinceCode: text().notNull(),
  startTime: now(),
  endTime: integer(),
}, table => [index('tests_uid').on(table.uid, table.endTime)])
