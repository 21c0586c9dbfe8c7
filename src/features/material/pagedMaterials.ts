import { Exam } from '@/api'
import type { PageResult } from '@/api/endpoint'
import type { MaterialQuery } from '@/api/material'
import { usePagedList } from '@/composables/usePagedList'
import { $req } from '@/utils/comm/core/request'

export const BOOKS = { typeName: '知识集锦', materialAttr: 'tree' } as const

/** A `hasMore` for lists whose replies contain the total number of rows. */
export const untilTotal = ({ datas, totalCount }: PageResult<unknown>, shown: number) => datas.length > 0 && shown < totalCount

export const usePagedMaterials = (filter: () => Omit<MaterialQuery, 'pageNum' | 'size'>, { pageSize = 10, showsEndAbove = 6 } = {}) =>
  usePagedList(
    ({ pageNum, pageSize: size }) => $req.getData(Exam.GET_STU_DOC, { ...filter(), pageNum, size }),
    { pageSize, showsEndAbove, hasMore: untilTotal },
  )
