import { index, sqliteTable, text } from 'drizzle-orm/sqlite-core'
import { id, now } from '../../database/columns'
import { owner } from '../account/tables'

/** Answers that the AI has written, and that users have paid for. */
export const aiReplies = sqliteTable('aiReplies', {
  id: id(),
  uid: owner(),
  title: text().notNull(),
  answer: text().notNull(),
  addTime: now(),
}, table => [index('aiReplies_uid').on(table.uid)])
