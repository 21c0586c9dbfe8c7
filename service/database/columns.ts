/** The columns that many tables have. Moments are milliseconds, money is whole fen. */
import { integer, text } from 'drizzle-orm/sqlite-core'

/** New rows get ids above this one; a sample row may name a smaller one. */
export const FIRST_ID = 1_000_000

/** Ids grow and never come again, so a later row has a larger one. */
export const id = () => integer().primaryKey({ autoIncrement: true })

/** When the row was written, unless it says otherwise. */
export const now = () => integer().notNull().$defaultFn(() => Date.now())

export const flag = () => integer({ mode: 'boolean' }).notNull().default(false)

/** A list or record that is only ever read as a whole. */
export const json = <Value>() => text({ mode: 'json' }).$type<Value>()

type WithoutNulls<Row> = { [Name in keyof Row]: null extends Row[Name] ? NonNullable<Row[Name]> | undefined : Row[Name] }

/** A row as a reply wants it: what is empty is left out. */
export const withoutNulls = <Row extends object>(row: Row) =>
  Object.fromEntries(Object.entries(row).filter(([, value]) => value !== null)) as WithoutNulls<Row>
