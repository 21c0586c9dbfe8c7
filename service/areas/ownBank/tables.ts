import { index, integer, sqliteTable, text } from 'drizzle-orm/sqlite-core'
import { flag, id, now } from '../../database/columns'
import { owner } from '../account/tables'

/** A question bank that a person uploaded. */
export const ownBanks = sqliteTable('ownBanks', {
  id: id(),
  uid: owner(),
  name: text().notNull(),
  isTop: flag(),
  addTime: now(),
}, table => [index('ownBanks_uid').on(table.uid)])

/** In the form in which the phone keeps its copy. */
export const ownQuestions = sqliteTable('ownQuestions', {
  id: id(),
  userId: owner(),
  userUploadId: integer().notNull().references(() => ownBanks.id, { onDelete: 'cascade' }),
  title: text().notNull(),
  /** JSON text, as is `answerContent`. */
  content: text().notNull(),
  questionType: integer().notNull(),
  status: text().notNull(),
  isAnswer: integer().notNull(),
  answerContent: text().notNull(),
  answerAnalysis: text().notNull(),
  gxQuestionId: integer().notNull(),
  gxSort: integer().notNull(),
  gxContent: text().notNull(),
  changeTime: now(),
}, table => [index('ownQuestions_user').on(table.userId), index('ownQuestions_bank').on(table.userUploadId)])
