import type { SQL } from 'drizzle-orm'
import { count } from 'drizzle-orm'
import type { SQLiteTable } from 'drizzle-orm/sqlite-core'
import type { PageResult } from '@/api/endpoint'
import type { Db } from './connection'

/** Limit for the rows on a page, since a request for thousands blocks all others. The app never asks for more than 50. */
const MOST_ROWS = 100

/** The range of rows on a page. The first page is 1. Some callers send the numbers as texts. */
function rangeOf(page: number | string, size: number | string) {
  const [at, limit] = [Number(page), Number(size)]
  if (![at, limit].every(value => Number.isSafeInteger(value) && value > 0) || limit > MOST_ROWS) throw new RangeError('No such page')
  return { limit, offset: (at - 1) * limit }
}

/** One page of a list that is already in memory, such as content. */
export function pageOf<Row>(rows: Row[], page: number | string, size: number | string): PageResult<Row> {
  const { limit, offset } = rangeOf(page, size)
  return { datas: rows.slice(offset, offset + limit), totalCount: rows.length }
}

export const countOf = (table: SQLiteTable, where: SQL | undefined, db: Db) =>
  db.select({ rows: count() }).from(table).where(where).get()!.rows

interface Paged<Table extends SQLiteTable, Shown> {
  where: SQL | undefined
  orderBy: SQL | SQL[]
  page: number | string
  size: number | string
  show: (row: Table['$inferSelect']) => Shown
}

/** One page of a table. Only the rows of this page are read. */
export function pageFrom<Table extends SQLiteTable, Shown>(table: Table, paged: Paged<Table, Shown>, db: Db): PageResult<Shown> {
  const { where, orderBy, page, size, show } = paged
  const { limit, offset } = rangeOf(page, size)
  const rows = db.select().from(table as SQLiteTable).where(where).orderBy(...[orderBy].flat()).limit(limit).offset(offset).all()
  return { datas: rows.map(row => show(row)), totalCount: countOf(table, where, db) }
}
