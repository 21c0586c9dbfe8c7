import { index, integer, real, sqliteTable, text, uniqueIndex } from 'drizzle-orm/sqlite-core'
import type { BankDetails } from '@/api/promotion'
import { flag, id, json, now } from '../../database/columns'
import { owner } from '../account/tables'
import { orders } from '../purchase/tables'
import type { Passage } from './thesis/overlap'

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

/** What inviters got for their friends, by when. It outlasts the friend's account, or the same phone could bring it again and again. */
export const inviterGifts = sqliteTable('inviterGifts', {
  id: id(),
  uid: owner(),
  addTime: now(),
}, table => [index('inviterGifts_uid').on(table.uid, table.addTime)])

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

/** Coupons that the service has set aside for somebody who studies for an exam. A claim takes the row away. */
export const pushedCoupons = sqliteTable('pushedCoupons', {
  id: id(),
  uid: owner(),
  examId: integer().notNull(),
  infoType: integer().notNull(),
}, table => [index('pushedCoupons_uid').on(table.uid, table.examId)])

/** Somebody's last application to be certified as a student. */
export const studentApplications = sqliteTable('studentApplications', {
  uid: owner().primaryKey(),
  linkAddress: text().notNull(),
  /** The code of the report behind the link, if it names one. */
  reportCode: text(),
  addTime: now(),
}, table => [index('studentApplications_code').on(table.reportCode)])

/** The thesis of an order, and what its check has found. Nobody is told of that before the order is paid. */
export const theses = sqliteTable('theses', {
  id: id(),
  uid: owner(),
  orderId: text().notNull().unique().references(() => orders.orderId, { onDelete: 'cascade' }),
  versionId: integer().notNull(),
  title: text().notNull(),
  author: text().notNull(),
  /** In the address of the report, which opens outside the app and so without a login. */
  reportKey: text().notNull().unique(),
  /** Who is to hear that the check is done. Empty for nobody, and once they have heard. */
  noticePhone: text().notNull().default(''),
  downloads: integer().notNull().default(0),
  similarity: real().notNull(),
  passages: json<Passage[]>().notNull(),
}, table => [index('theses_uid').on(table.uid), index('theses_notice').on(table.noticePhone)])
