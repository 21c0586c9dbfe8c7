import { index, integer, primaryKey, sqliteTable, text } from 'drizzle-orm/sqlite-core'
import type { UserAddress } from '@/api/address'
import type { OrderPlace } from '@/api/bank'
import type { PayChannel } from '@/api/payChannels'
import type { GroupStatus } from '@/api/promotion'
import type { CardOrigin } from '@/api/searchCards'
import { flag, id, json, now } from '../../database/columns'
import { owner } from '../account/tables'

/** What can be bought. How each kind is sold, its own area says; see `sell`. */
export type ProductKind = 'card' | 'bank' | 'joint' | 'paper' | 'package' | 'course' | 'combo' | 'material' | 'import' | 'thesisCheck'

/** Something that a purchase or a gift opens. */
export interface Item {
  kind: ProductKind
  /** A bank's is the subject or exam that it opens. */
  productId: number
  name: string
  /** Without them it has no end. */
  days?: number
  /** How many it brings: a search card, or a package with one. */
  searches?: number
  /** What comes with it, such as the banks and courses of a package. */
  includes?: Item[]
}

export interface OrderLine extends Item {
  /** In fen. */
  price: number
  /** Added to something else at a price of its own, which no coupon lowers. */
  isAddOn?: boolean
}

/** What is ordered as one. */
export interface Goods {
  lines: OrderLine[]
  /** What several together are cheaper by, in fen. */
  saving?: number
}

/** The one order book, for products of every kind. */
export const orders = sqliteTable('orders', {
  /** Also the number that the buyer sees. */
  orderId: text().primaryKey(),
  uid: owner(),
  lines: json<OrderLine[]>().notNull(),
  /** What is charged, in fen: the prices of the lines, less what coupon and quantity save. */
  amount: integer().notNull(),
  couponId: integer(),
  /** The buyer's own name for the purchase. */
  orderKey: integer(),
  channel: text().$type<PayChannel>().notNull(),
  /** Where its printed matter goes, as the address stood when it was chosen. */
  address: json<UserAddress>(),
  orderExt: json<OrderPlace>(),
  /** Where the payment page leads when it stands alone. */
  redirectUrl: text(),
  /** Given up, it waits for its buyer to take it up again, and its coupon is free again. Refunded, its money has gone back the way it came. */
  status: text({ enum: ['PAYING', 'GIVEN_UP', 'PAYED', 'REFUNDED'] }).notNull(),
  addTime: now(),
  payTime: integer(),
  /** The number under which the payment app has booked it; what coins or a coupon have paid has none. */
  transId: text(),
}, table => [index('orders_uid').on(table.uid, table.status)])

export type Order = typeof orders.$inferSelect

/** The orders that were placed at the price of a group. Only the paid ones count as its members. */
export const groupOrders = sqliteTable('groupOrders', {
  orderId: text().primaryKey().references(() => orders.orderId, { onDelete: 'cascade' }),
  uid: owner(),
  /** The order that began the group: for the first one, its own. */
  headOrderId: text().notNull(),
  /** Its buyer wants to hear how the group ends. */
  wantsNews: flag(),
}, table => [index('groupOrders_uid').on(table.uid), index('groupOrders_head').on(table.headOrderId)])

/** Buyers of the same goods. A group begins when its first order is paid. */
export const groups = sqliteTable('groups', {
  headOrderId: text().primaryKey(),
  /** How many buyers fill it. */
  groupCount: integer().notNull(),
  status: text().$type<GroupStatus>().notNull(),
  addTime: now(),
  until: integer().notNull(),
  endTime: integer(),
}, table => [index('groups_due').on(table.status, table.until)])

export type Group = typeof groups.$inferSelect

/** What somebody may use. Only `grant` writes here: for a paid order, or as a gift. */
export const rights = sqliteTable('rights', {
  id: id(),
  uid: owner(),
  kind: text().$type<ProductKind>().notNull(),
  productId: integer().notNull(),
  name: text().notNull(),
  /** A gift has none. */
  orderId: text(),
  addTime: now(),
  until: integer().notNull(),
}, table => [index('rights_uid').on(table.uid, table.kind, table.productId)])

export type Right = typeof rights.$inferSelect

/** Registered for an order that names them by one id. */
export const combinations = sqliteTable('combinations', {
  id: id(),
  uid: owner(),
  goods: json<Goods>().notNull(),
}, table => [index('combinations_uid').on(table.uid)])

/** Study coins that somebody has set out to buy in the phone's store. */
export const coinOrders = sqliteTable('coinOrders', {
  /** By which the store knows the order. */
  id: id(),
  orderNo: text().notNull().unique(),
  uid: owner(),
  amount: integer().notNull(),
}, table => [index('coinOrders_uid').on(table.uid)])

/** Study coins bought. */
export const recharges = sqliteTable('recharges', {
  orderId: text().primaryKey(),
  uid: owner(),
  amount: integer().notNull(),
  /** The store's own number, which pays for one recharge. */
  transactionId: text().unique(),
  addTime: now(),
}, table => [index('recharges_uid').on(table.uid)])

export const claimedCoupons = sqliteTable('claimedCoupons', {
  uid: owner(),
  couponId: integer().notNull(),
  /** Of one that was given again: how many of them had been spent by then. */
  spentBefore: integer().notNull().default(0),
  addTime: now(),
}, table => [primaryKey({ columns: [table.uid, table.couponId] })])

/** Who has added customer service in WeChat. */
export const serviceContacts = sqliteTable('serviceContacts', {
  uid: owner(),
  addTime: now(),
}, table => [primaryKey({ columns: [table.uid] })])

/** Searches given (a count above 0), each row of them a card, and spent (below). */
export const searchCounts = sqliteTable('searchCounts', {
  id: id(),
  uid: owner(),
  count: integer().notNull(),
  /** Of those given, how many are not spent yet. */
  unspent: integer().notNull().default(0),
  /** Of those given, when they end. */
  until: integer(),
  origin: text().$type<CardOrigin>(),
  /** Of those spent, the row from which they were taken. */
  cardId: integer(),
  remark: text().notNull(),
  /** Whose answer was paid for: its reader may always read it again. */
  questionId: integer(),
  /** What the AI has written for it. */
  aiQuestionId: integer(),
  questionTitle: text(),
  searchKeywords: text(),
  addTime: now(),
}, table => [
  index('searchCounts_uid').on(table.uid),
  index('searchCounts_until').on(table.uid, table.until),
  index('searchCounts_question').on(table.uid, table.questionId),
])
