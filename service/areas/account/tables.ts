import { index, integer, primaryKey, sqliteTable, text } from 'drizzle-orm/sqlite-core'
import { flag, id, now } from '../../database/columns'

export const people = sqliteTable('people', {
  uid: id(),
  userName: text().notNull().unique(),
  /** Salt and scrypt key. Users who registered through WeChat have no password. */
  password: text(),
  weChatId: text().unique(),
  /** The carrier's id for the user's phone. */
  carrierId: text().unique(),
  phone: text().unique(),
  headImg: text(),
  oldUserId: integer(),
  /** The scholarship, in fen; customer service exchanges it for coupons. */
  bonus: integer().notNull().default(0),
  isStudent: flag(),
  /** Practice is locked until a code sent to the phone has been entered. */
  isLocked: flag(),
  /** The user sees no more answers, not even paid ones, until customer service has checked the account. */
  isFrozen: flag(),
  addTime: now(),
})

export type Person = typeof people.$inferSelect

/** Any record with a `uid`, such as a person, an order or a sample. */
export type Somebody = Pick<Person, 'uid'>

/** Column for the owner of a row. The row is deleted with the owner's account. Each table needs an index that begins with this column. */
export const owner = () => integer().notNull().references(() => people.uid, { onDelete: 'cascade' })

/** Like `owner`, for rows that people without a login can write too. */
export const ownerIfAny = () => integer().references(() => people.uid, { onDelete: 'cascade' })

export const logins = sqliteTable('logins', {
  /** Hash of the token. The token itself is not stored. */
  fingerprint: text().primaryKey(),
  uid: owner(),
  until: integer().notNull(),
}, table => [index('logins_uid').on(table.uid)])

export const smsCodes = sqliteTable('smsCodes', {
  phone: text().notNull(),
  purpose: text({ enum: ['register', 'retrievePassword', 'bind', 'unlock'] }).notNull(),
  code: text().notNull(),
  until: integer().notNull(),
  /** Number of wrong tries that are left. */
  tries: integer().notNull(),
  /** Number of codes sent in a row, each before the previous one had expired. */
  sent: integer().notNull(),
}, table => [primaryKey({ columns: [table.phone, table.purpose] })])

/** Tokens of users who have proven that an account is theirs. With a token they can set the account's password until it expires. */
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
 * Number of wrong guesses in a row: at passwords (by device, by account, by address and password, or by the
 * logged-in owner), at the number of a payment, at a code to redeem, or at a code by SMS.
 */
export const failedLogins = sqliteTable('failedLogins', {
  by: text({ enum: ['device', 'account', 'guesser', 'owner', 'payment', 'code', 'sms'] }).notNull(),
  name: text().notNull(),
  count: integer().notNull(),
  until: integer().notNull(),
}, table => [primaryKey({ columns: [table.by, table.name] }), index('failedLogins_until').on(table.until)])

/** Addresses to which users have their parcels sent. */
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
  /** Time when the address was made the default, or 0. The latest one counts; if all are 0, the oldest address is the default. */
  chosenTime: integer().notNull().default(0),
}, table => [index('postalAddresses_uid').on(table.uid)])

/** Owners of uploaded files, by the names under which the files are stored. */
export const ownedFiles = sqliteTable('ownedFiles', {
  name: text().primaryKey(),
  uid: owner(),
  /** In bytes. */
  size: integer().notNull().default(0),
}, table => [index('ownedFiles_uid').on(table.uid)])
