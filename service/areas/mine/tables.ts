import { index, integer, sqliteTable, text } from 'drizzle-orm/sqlite-core'
import type { ParcelTrace } from '@/api/address'
import { flag, id, json, now } from '../../database/columns'
import { owner } from '../account/tables'
import type { Item } from '../purchase/tables'

/** What somebody has set in the settings; who has no row has set nothing yet. */
export const switches = sqliteTable('switches', {
  uid: owner().primaryKey(),
  wantsPush: integer({ mode: 'boolean' }).notNull().default(true),
  wantsOffers: flag(),
})

/** What the service tells a user. */
export const messages = sqliteTable('messages', {
  id: id(),
  uid: owner(),
  msgGroup: text().notNull(),
  /** HTML. */
  content: text().notNull(),
  clickUri: text(),
  isRead: flag(),
  addTime: now(),
}, table => [index('messages_uid').on(table.uid, table.msgGroup)])

/** What has been posted for an order. */
export const parcels = sqliteTable('parcels', {
  orderId: text().primaryKey(),
  uid: owner(),
  trace: json<ParcelTrace>().notNull(),
}, table => [index('parcels_uid').on(table.uid)])

/** The account with a partner to which the joint membership of an order has gone. */
export const jointAccounts = sqliteTable('jointAccounts', {
  orderId: text().primaryKey(),
  uid: owner(),
  account: text().notNull(),
  addTime: now(),
}, table => [index('jointAccounts_uid').on(table.uid)])

/** A code names nobody, so that it stays spent when the account ends that has redeemed it. */
export const redeemCodes = sqliteTable('redeemCodes', {
  /** In capitals. */
  code: text().primaryKey(),
  /** What it opens, or else for how many days it opens the bank of a subject that its holder chooses. */
  item: json<Item>(),
  bankDays: integer(),
  until: integer().notNull(),
  redeemTime: integer(),
})

/** Whom a code has given what, as long as their account lasts. */
export const redemptions = sqliteTable('redemptions', {
  code: text().primaryKey(),
  uid: owner(),
  item: json<Item>().notNull(),
}, table => [index('redemptions_uid').on(table.uid)])

/** What somebody has found wrong with a question. */
export const corrections = sqliteTable('corrections', {
  id: id(),
  uid: owner(),
  questionId: integer().notNull(),
  content: text().notNull(),
  pictures: json<string[]>(),
  status: text({ enum: ['WAITING', 'COMPLETED', 'REJECT'] }).notNull().default('WAITING'),
  addTime: now(),
}, table => [index('corrections_uid').on(table.uid), index('corrections_due').on(table.status, table.addTime)])
