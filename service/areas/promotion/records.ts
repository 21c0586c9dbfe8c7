/*
 * Adds the page count, rounding up: 13 rows at 6 make 3.
 */
import type { PageResult } from '@/api/endpoint'
import type { Records } from '@/api/promotion'

export const withPages = <Row>(page: PageResult<Row>, pageSize: number): Records<Row> =>
  ({ ...page, totalPages: Math.ceil(page.totalCount / pageSize) })
