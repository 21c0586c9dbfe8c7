import { index, integer, primaryKey, sqliteTable, text } from 'drizzle-orm/sqlite-core'
import type { UserAddress } from '@/api/address'
import type { OrderPlace } from '@/api/bank'
import type { PayChannel } from '@/api/payChannels'
import type { GroupStatus } from '@/api/promotion'
import type { CardOrigin } from '@/api/searchCards'
import { flag, id, json, now } from '../../database/columns'
import { owner } from '../account/tables'

/** Kinds of products. The area of each kind says how it is sold; see `sell`. */
export type ProductKind = 'card' | 'bank' | 'joint' | 'paper' | 'package' | 'course' | 'combo' | 'material' | 'import' | 'thesisCheck'

/** Something that people may use after a purchase or a gift. */
export interface Item {
  kind: ProductKind
  /** For a bank, the id of its subject or exam. */
  productId: number
  name: string
  /** The number of days for which people may use the item. Undefined means for ever. */
  days?: number
  /** The number of searches in a search card, or in a package with one. */
  searches?: number
  /** Other items in this item, such as the banks and courses of a package. */
  includes?: Item[]
}

export interface OrderLine extends Item {
  /** In fen. */
  price: number
  /** Whether the item is added to another one at a special price, to which no coupon applies. */
  isAddOn?: boolean
}

/** Everything in one order. */
export interface Goods {
  lines: OrderLine[]
  /** The discount for buying several items together, in fen. */
  saving?: number
}

/** All orders, for products of every kind. */
export const orders = sqliteTable('orders', {
  /** The order number, which the buyer sees too. */
  orderId: text().primaryKey(),
  uid: owner(),
  lines: json<OrderLine[]>().notNull(),
  /** The price to pay in fen: the prices of the lines minus all discounts. */
  amount: integer().notNull(),
  couponId: integer(),
  /** The app's key for the purchase. A repeated request has the same key. */
  orderKey: integer(),
  channel: text().$type<PayChannel>().notNull(),
  /** Where printed material is sent. It is a copy, so later changes of the address do not matter. */
  address: json<UserAddress>(),
  orderExt: json<OrderPlace>(),
  /** The address to which the payment page leads outside the app. */
  redirectUrl: text(),
  /** GIVEN_UP: the buyer can still continue the order, and can use its coupon elsewhere. REFUNDED: the buyer has got the money back. */
  status: text({ enum: ['PAYING', 'GIVEN_UP', 'PAYED', 'REFUNDED'] }).notNull(),
  addTime: now(),
  payTime: integer(),
  /** The transaction number of the payment app. Null if coins or a coupon have paid for everything. */
  transId: text(),
}, table => [index('orders_uid').on(table.uid, table.status)])

export type Order = typeof orders.$inferSelect

/** Orders at a group price. Only paid orders count as members of the group. */
export const groupOrders = sqliteTable('groupOrders', {
  orderId: text().primaryKey().references(() => orders.orderId, { onDelete: 'cascade' }),
  uid: owner(),
  /** The order that began the group. The first order has its own number here. */
  headOrderId: text().notNull(),
  /** Whether the buyer wants a message when the group ends. */
  wantsNews: flag(),
}, table => [index('groupOrders_uid').on(table.uid), index('groupOrders_head').on(table.headOrderId)])

/** Groups of buyers of the same goods. A group begins when its first order is paid. */
export const groups = sqliteTable('groups', {
  headOrderId: text().primaryKey(),
  /** The number of buyers in a complete group. */
  groupCount: integer().notNull(),
  status: text().$type<GroupStatus>().notNull(),
  addTime: now(),
  until: integer().notNull(),
  endTime: integer(),
}, table => [index('groups_due').on(table.status, table.until)])

export type Group = typeof groups.$inferSelect

/** The products that people may use, and until when. Only `grant` adds rows, for a paid order or as a gift. */
export const rights = sqliteTable('rights', {
  id: id(),
  uid: owner(),
  kind: text().$type<ProductKind>().notNull(),
  productId: integer().notNull(),
  name: text().notNull(),
  /** Null for a gift. */
  orderId: text(),
  addTime: now(),
  until: integer().notNull(),
}, table => [index('rights_uid').on(table.uid, table.kind, table.productId)])

export type Right = typeof rights.$inferSelect

/** Products that were registered together. An order names them by one id. */
export const combinations = sqliteTable('combinations', {
  id: id(),
  uid: owner(),
  goods: json<Goods>().notNull(),
}, table => [index('combinations_uid').on(table.uid)])

/** Orders for study coins, which people then pay in the phone's store. */
export const coinOrders = sqliteTable('coinOrders', {
  /** The id under which the store knows the order. */
  id: id(),
  orderNo: text().notNull().unique(),
  uid: owner(),
  amount: integer().notNull(),
}, table => [index('coinOrders_uid').on(table.uid)])

/** Study coins that were bought. */
export const recharges = sqliteTable('recharges', {
  orderId: text().primaryKey(),
  uid: owner(),
  amount: integer().notNull(),
  /** The store's transaction number. Each number can be used for one recharge only. */
  transactionId: text().unique(),
  addTime: now(),
}, table => [index('recharges_uid').on(table.uid)])

export const claimedCoupons = sqliteTable('claimedCoupons', {
  uid: owner(),
  couponId: integer().notNull(),
  /** How often the person had used this coupon when it was given again. */
  spentBefore: integer().notNull().default(0),
  addTime: now(),
}, table => [primaryKey({ columns: [table.uid, table.couponId] })])

/** People who have added customer service in WeChat. */
export const serviceContacts = sqliteTable('serviceContacts', {
  uid: owner(),
  addTime: now(),
}, table => [primaryKey({ columns: [table.uid] })])

/** Searches that were given (`count` above 0, each row is a search card) or spent (`count` below 0). */
export const searchCounts = sqliteTable('searchCounts', {
  id: id(),
  uid: owner(),
  count: integer().notNull(),
  /** The number of given searches that are left. */
  unspent: integer().notNull().default(0),
  /** The time when given searches expire. */
  until: integer(),
  origin: text().$type<CardOrigin>(),
  /** The id of the card from which searches were spent. */
  cardId: integer(),
  remark: text().notNull(),
  /** The question whose answer was paid for. The person can read it again for free. */
  questionId: integer(),
  /** The AI's answer that was paid for. */
  aiQuestionId: integer(),
  questionTitle: text(),
  searchKeywords: text(),
  addTime: now(),
}, table => [
  index('searchCounts_uid').on(table.uid),
  index('searchCounts_until').on(table.uid, table.until),
  index('searchCounts_question').on(table.uid, table.questionId),
])
