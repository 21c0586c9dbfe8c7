import { index, integer, sqliteTable, uniqueIndex } from 'drizzle-orm/sqlite-core'
import { id, json, now } from '../../database/columns'
import { owner } from '../account/tables'

export const searches = sqliteTable('searches', {
  id: id(),
  uid: owner(),
  /** The searched texts. A photo has several. */
  texts: json<string[]>().notNull(),
  /** The question whose answer the user has opened. */
  questionId: integer(),
  addTime: now(),
}, table => [index('searches_uid').on(table.uid)])

export const favourites = sqliteTable('favourites', {
  id: id(),
  uid: owner(),
  questionId: integer().notNull(),
  addTime: now(),
}, table => [uniqueIndex('favourites_question').on(table.uid, table.questionId)])
