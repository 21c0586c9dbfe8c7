import { index, sqliteTable, text } from 'drizzle-orm/sqlite-core'
import { flag, id, json, now } from '../../database/columns'
import { ownerIfAny } from '../account/tables'

/** The app version and the patch that the service offers. */
export const updates = sqliteTable('updates', {
  kind: text({ enum: ['app', 'patch'] }).primaryKey(),
  version: text().notNull(),
  isForced: flag(),
  notes: text(),
})

export type Update = typeof updates.$inferSelect

/** Letters from people to the service: feedback, requests for missing questions, and messages to customer service. */
export const letters = sqliteTable('letters', {
  id: id(),
  uid: ownerIfAny(),
  kind: text().notNull(),
  content: text().notNull(),
  /** The thing that the letter is about, such as a question. */
  about: json<Record<string, string>>(),
  addTime: now(),
}, table => [index('letters_uid').on(table.uid)])

export const visits = sqliteTable('visits', {
  id: id(),
  uid: ownerIfAny(),
  record: json<unknown>().notNull(),
  addTime: now(),
}, table => [index('visits_uid').on(table.uid)])
