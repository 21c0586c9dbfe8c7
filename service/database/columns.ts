/** Columns that many tables have. Times are stored in ms, money in whole fen. */
import { integer, text } from 'drizzle-orm/sqlite-core'

/** New rows get ids above this number. Sample rows can have smaller ids. */
export const FIRST_ID = 1_000_000

/** Ids grow and are never used again, so a later row always has a larger id. */
export const id = () => integer().primaryKey({ autoIncrement: true })

/** The time when the row was written, unless another time is given. */
export const now = () => integer().notNull().$defaultFn(() => Date.now())

export const flag = () => integer({ mode: 'boolean' }).notNull().default(false)

/** A list or record. Queries read it only as a whole. */
export const json = <Value>() => text({ mode: 'json' }).$type<Value>()

type WithoutNulls<Row> = { [Name in keyof Row]: null extends Row[Name] ? NonNullable<Row[Name]> | undefined : Row[Name] }

/** A row without its empty fields, since replies leave them out. */
export const withoutNulls = <Row extends object>(row: Row) =>
  Object.fromEntries(Object.entries(row).filter(([, value]) => value !== null)) as WithoutNulls<Row>
