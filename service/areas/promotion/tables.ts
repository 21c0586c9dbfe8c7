import { index, integer, real, sqliteTable, text, uniqueIndex } from 'drizzle-orm/sqlite-core'
import type { BankDetails } from '@/api/promotion'
import { flag, id, json, now } from '../../database/columns'
import { owner } from '../account/tables'
import { orders } from '../purchase/tables'
import type { Passage } from './thesis/overlap'

/** Invitation codes. A user has one for the study group of each subject, and one without a subject. */
export const invitations = sqliteTable('invitations', {
  invCode: text().primaryKey(),
  uid: owner(),
  /** 0 for the invitation without a subject. */
  tclassId: integer().notNull(),
  teamName: text(),
}, table => [uniqueIndex('invitations_uid').on(table.uid, table.tclassId)])

export type Invitation = typeof invitations.$inferSelect

/** Users who have accepted an invitation. The row stays when the inviter's account is deleted, since nobody can be invited twice. */
export const invitees = sqliteTable('invitees', {
  uid: owner().primaryKey(),
  invCode: text().notNull(),
  addTime: now(),
})

/**
 * Gifts that inviters got for their friends. The row stays when the friend's account is
 * deleted. Otherwise the same phone could bring the gift again and again.
 */
export const inviterGifts = sqliteTable('inviterGifts', {
  id: id(),
  uid: owner(),
  addTime: now(),
}, table => [index('inviterGifts_uid').on(table.uid, table.addTime)])

/** The time when each activity ends. */
export const campaigns = sqliteTable('campaigns', {
  name: text().primaryKey(),
  until: integer().notNull(),
})

/** Users who take part in the referral programme. `id` is the number on the user's cards. */
export const referrers = sqliteTable('referrers', {
  id: id(),
  uid: owner().unique(),
})

/** Users who have opened the card of a referrer. */
export const referrals = sqliteTable('referrals', {
  id: id(),
  uid: owner().unique(),
  referrerUid: owner(),
}, table => [index('referrals_referrer').on(table.referrerUid)])

export const rebates = sqliteTable('rebates', {
  orderId: text().primaryKey(),
  /** The referrer who earns the rebate. */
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
  /** Whether the withdrawal was refused. Its amount is then available again. */
  isRefused: flag(),
  addTime: now(),
}, table => [index('withdrawals_uid').on(table.uid)])

/** Coupons that the service offers to a user who studies for an exam. The row is deleted when the user takes the coupon. */
export const pushedCoupons = sqliteTable('pushedCoupons', {
  id: id(),
  uid: owner(),
  examId: integer().notNull(),
  infoType: integer().notNull(),
}, table => [index('pushedCoupons_uid').on(table.uid, table.examId)])

/** A user's last application to be certified as a student. */
export const studentApplications = sqliteTable('studentApplications', {
  uid: owner().primaryKey(),
  linkAddress: text().notNull(),
  /** The code of the report, if the link contains one. */
  reportCode: text(),
  addTime: now(),
}, table => [index('studentApplications_code').on(table.reportCode)])

/** The thesis of an order, and the result of its check. Nobody sees the result before the order is paid. */
export const theses = sqliteTable('theses', {
  id: id(),
  uid: owner(),
  orderId: text().notNull().unique().references(() => orders.orderId, { onDelete: 'cascade' }),
  versionId: integer().notNull(),
  title: text().notNull(),
  author: text().notNull(),
  /** A part of the report's address, which opens outside the app and without a login. */
  reportKey: text().notNull().unique(),
  /** The phone to which a message is sent when the check is done. Empty if there is none, or if the message was sent. */
  noticePhone: text().notNull().default(''),
  downloads: integer().notNull().default(0),
  similarity: real().notNull(),
  passages: json<Passage[]>().notNull(),
}, table => [index('theses_uid').on(table.uid), index('theses_notice').on(table.noticePhone)])
