import { index, integer, primaryKey, sqliteTable, text } from 'drizzle-orm/sqlite-core'
import { flag, id, now } from '../../database/columns'

export const people = sqliteTable('people', {
  uid: id(),
  userName: text().notNull().unique(),
  /** Salt and scrypt key; who came through WeChat has none. */
  password: text(),
  weChatId: text().unique(),
  /** By which the carrier knows the person's phone. */
  carrierId: text().unique(),
  phone: text().unique(),
  headImg: text(),
  oldUserId: integer(),
  /** The scholarship, in fen; customer service exchanges it for coupons. */
  bonus: integer().notNull().default(0),
  isStudent: flag(),
  /** Practice is locked until a code sent to the phone has been entered. */
  isLocked: flag(),
  /** No more answers, whatever is paid for, until customer service has looked into it. */
  isFrozen: flag(),
  addTime: now(),
})

export type Person = typeof people.$inferSelect

/** Whoever has a `uid`: a person, an order, a sample. */
export type Somebody = Pick<Person, 'uid'>

/** The column of whose a row is; the row ends with the account. An index of the table begins with it. */
export const owner = () => integer().notNull().references(() => people.uid, { onDelete: 'cascade' })

/** The same for a row that a stranger may have written. */
export const ownerIfAny = () => integer().references(() => people.uid, { onDelete: 'cascade' })

export const logins = sqliteTable('logins', {
  /** Of the token, which itself is kept nowhere. */
  fingerprint: text().primaryKey(),
  uid: owner(),
  until: integer().notNull(),
}, table => [index('logins_uid').on(table.uid)])

export const smsCodes = sqliteTable('smsCodes', {
  phone: text().notNull(),
  purpose: text({ enum: ['register', 'retrievePassword', 'bind', 'unlock'] }).notNull(),
  code: text().notNull(),
  until: integer().notNull(),
  /** How many wrong ones it still bears. */
  tries: integer().notNull(),
  /** How many were sent in a row, each before the last one had ended. */
  sent: integer().notNull(),
}, table => [primaryKey({ columns: [table.phone, table.purpose] })])

/** Who has proven an account to be theirs may set its password for a while. */
export const retrievals = sqliteTable('retrievals', {
  fingerprint: text().primaryKey(),
  uid: owner(),
  until: integer().notNull(),
}, table => [index('retrievals_uid').on(table.uid)])

export const captchas = sqliteTable('captchas', {
  token: text().primaryKey(),
  text: text().notNull(),
  until: integer().notNull(),
}, table => [index('captchas_until').on(table.until)])

/**
 * Wrong guesses in a row: of passwords, on one device, for one account, from one address at it, or by who is logged in;
 * of a payment's number, of codes to redeem or by SMS.
 */
export const failedLogins = sqliteTable('failedLogins', {
  by: text({ enum: ['device', 'account', 'guesser', 'owner', 'payment', 'code', 'sms'] }).notNull(),
  name: text().notNull(),
  count: integer().notNull(),
  until: integer().notNull(),
}, table => [primaryKey({ columns: [table.by, table.name] }), index('failedLogins_until').on(table.until)])

/** Where somebody has their parcels sent. */
export const postalAddresses = sqliteTable('postalAddresses', {
  id: id(),
  uid: owner(),
  receiver: text().notNull(),
  phone: text().notNull(),
  /** Street and house. */
  addr: text().notNull(),
  provinceId: integer().notNull(),
  cityId: integer(),
  countyId: integer(),
  /** When it was made the default; the latest one is, and before any was, the oldest address. */
  chosenTime: integer().notNull().default(0),
}, table => [index('postalAddresses_uid').on(table.uid)])

/** Whose an uploaded file is, by its stored name. */
export const ownedFiles = sqliteTable('ownedFiles', {
  name: text().primaryKey(),
  uid: owner(),
  /** In bytes. */
  size: integer().notNull().default(0),
}, table => [index('ownedFiles_uid').on(table.uid)])
