import { index, integer, sqliteTable, text, uniqueIndex } from 'drizzle-orm/sqlite-core'
import type { BankDetails } from '@/api/promotion'
import { flag, id, json, now } from '../../database/columns'
import { owner } from '../account/tables'

/** The codes that somebody hands out: one for the study group of each subject, and one without a subject. */
export const invitations = sqliteTable('invitations', {
  invCode: text().primaryKey(),
  uid: owner(),
  /** 0 for none. */
  tclassId: integer().notNull(),
  teamName: text(),
}, table => [uniqueIndex('invitations_uid').on(table.uid, table.tclassId)])

export type Invitation = typeof invitations.$inferSelect

/** Who has followed an invitation; it outlasts the inviter's account, since nobody is invited twice. */
export const invitees = sqliteTable('invitees', {
  uid: owner().primaryKey(),
  invCode: text().notNull(),
  addTime: now(),
})

/** Until when an activity runs. */
export const campaigns = sqliteTable('campaigns', {
  name: text().primaryKey(),
  until: integer().notNull(),
})

/** Who takes part in the referral programme; their cards carry this id. */
export const referrers = sqliteTable('referrers', {
  id: id(),
  uid: owner().unique(),
})

/** Who came by a referrer's card. */
export const referrals = sqliteTable('referrals', {
  id: id(),
  uid: owner().unique(),
  referrerUid: owner(),
}, table => [index('referrals_referrer').on(table.referrerUid)])

export const rebates = sqliteTable('rebates', {
  orderId: text().primaryKey(),
  /** Who earns it. */
  uid: owner(),
  amount: integer().notNull(),
  remark: text().notNull(),
  isRefunded: flag(),
  addTime: now(),
}, table => [index('rebates_uid').on(table.uid, table.addTime)])

export const withdrawals = sqliteTable('withdrawals', {
  id: id(),
  uid: owner(),
  amount: integer().notNull(),
  bank: json<BankDetails>().notNull(),
  /** Its amount is available again. */
  isRefused: flag(),
  addTime: now(),
}, table => [index('withdrawals_uid').on(table.uid)])
