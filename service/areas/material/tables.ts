import { randomUUID } from 'node:crypto'
import { index, integer, sqliteTable, text, uniqueIndex } from 'drizzle-orm/sqlite-core'
import type { Vote } from '@/api/material'
import { flag, id, now } from '../../database/columns'
import { owner } from '../account/tables'

/** The progress of each reader in a material. */
export const readings = sqliteTable('readings', {
  id: id(),
  uid: owner(),
  materialId: integer().notNull(),
  isStudied: flag(),
  lastChapter: integer(),
  /** A part of the address of the reader's file, which works without a login. */
  fileKey: text().notNull().$defaultFn(() => randomUUID()),
}, table => [uniqueIndex('readings_material').on(table.uid, table.materialId), index('readings_key').on(table.fileKey)])

/** How often a material was viewed, shared and downloaded, by all users together. */
export const materialCounts = sqliteTable('materialCounts', {
  materialId: integer().primaryKey(),
  views: integer().notNull().default(0),
  shares: integer().notNull().default(0),
  downloads: integer().notNull().default(0),
})

export const bookmarks = sqliteTable('bookmarks', {
  id: id(),
  uid: owner(),
  materialId: integer().notNull(),
  chapterId: integer().notNull(),
}, table => [uniqueIndex('bookmarks_chapter').on(table.uid, table.materialId, table.chapterId)])

export const guideVotes = sqliteTable('guideVotes', {
  id: id(),
  uid: owner(),
  guideId: integer().notNull(),
  vote: text().$type<Vote>().notNull(),
  /** The reason for a vote against the guide. */
  feedback: text(),
  addTime: now(),
}, table => [uniqueIndex('guideVotes_guide').on(table.uid, table.guideId)])
