import { index, integer, sqliteTable, text } from 'drizzle-orm/sqlite-core'
import type { ParcelTrace } from '@/api/address'
import { flag, id, json, now } from '../../database/columns'
import { owner } from '../account/tables'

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
