import { index, integer, sqliteTable, text } from 'drizzle-orm/sqlite-core'
import type { ParcelTrace } from '@/api/address'
import { flag, id, json, now } from '../../database/columns'
import { owner } from '../account/tables'
import type { Item } from '../purchase/tables'

/** The users' settings. A user who has changed nothing has no row. */
export const switches = sqliteTable('switches', {
  uid: owner().primaryKey(),
  wantsPush: integer({ mode: 'boolean' }).notNull().default(true),
  wantsOffers: flag(),
})

/** Messages from the service to users. */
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

/** Parcels that were sent for orders. */
export const parcels = sqliteTable('parcels', {
  orderId: text().primaryKey(),
  uid: owner(),
  trace: json<ParcelTrace>().notNull(),
}, table => [index('parcels_uid').on(table.uid)])

/** The account at a partner that has got the joint membership of an order. */
export const jointAccounts = sqliteTable('jointAccounts', {
  orderId: text().primaryKey(),
  uid: owner(),
  account: text().notNull(),
  addTime: now(),
}, table => [index('jointAccounts_uid').on(table.uid)])

/** Codes that can be redeemed. A code does not refer to a user, so it stays redeemed when the user's account is deleted. */
export const redeemCodes = sqliteTable('redeemCodes', {
  /** In capital letters. */
  code: text().primaryKey(),
  /** The product that the code gives. If it is null, the code gives the bank of a subject that the user chooses, for `bankDays`. */
  item: json<Item>(),
  bankDays: integer(),
  until: integer().notNull(),
  redeemTime: integer(),
})

/** The products that users have got for their codes. A row is deleted with the user's account. */
export const redemptions = sqliteTable('redemptions', {
  code: text().primaryKey(),
  uid: owner(),
  item: json<Item>().notNull(),
}, table => [index('redemptions_uid').on(table.uid)])

/** Reports of faulty questions. */
export const corrections = sqliteTable('corrections', {
  id: id(),
  uid: owner(),
  questionId: integer().notNull(),
  content: text().notNull(),
  pictures: json<string[]>(),
  status: text({ enum: ['WAITING', 'COMPLETED', 'REJECT'] }).notNull().default('WAITING'),
  addTime: now(),
}, table => [index('corrections_uid').on(table.uid), index('corrections_due').on(table.status, table.addTime)])
