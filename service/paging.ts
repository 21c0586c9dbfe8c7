import type { PageResult } from '@/api/endpoint'

/** Pages count from 1. */
export const pageOf = <Row>(rows: Row[], page: number, size: number): PageResult<Row> =>
  ({ datas: rows.slice((page - 1) * size, page * size), totalCount: rows.length })
