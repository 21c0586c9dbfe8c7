import { computed, proxyRefs } from 'vue'
import type { Envelope, PageQuery, PageResult } from '@/api/endpoint'
import type { RecordClass } from '@/api/records'
import { reloadOnReturn } from '@/composables/reloadOnReturn'
import { useBusy } from '@/composables/useBusy'
import { usePagedList } from '@/composables/usePagedList'
import { useSubjectChoice } from '@/features/mine/useSubjectChoice'
import { layer } from '@/utils/comm/core/layer'

/** The requests and texts for one kind of collected items. */
export interface Source<Row> {
  fetchSubjects: () => Promise<RecordClass[] | null>
  /** See `useSubjectChoice`. */
  fallsBack?: boolean
  fetchPage: (page: PageQuery, tclassId: number) => Promise<PageResult<Row> | Row[] | null>
  cancel: (row: Row) => Promise<Envelope>
  texts: { empty: string, cancel?: string, cancelled?: string }
}

/** A list of collected items. It sends no request before its first `loadMore`. */
export function useCollection<Row extends { id: number }>({ fetchSubjects, fallsBack = true, fetchPage, cancel, texts }: Source<Row>) {
  const list = usePagedList<Row>(page => fetchPage(page, chosenId.value!))
  reloadOnReturn(list)
  const { subjects, chosenId, status, settle, choose } = useSubjectChoice({ fetchSubjects, fallsBack, onChoice: () => void list.restart() })

  const { run: remove } = useBusy(async (row: Row) => {
    const { resultCode, resultMsg } = await cancel(row)
    if (resultCode !== 'SUCCESS') return layer.info(resultMsg || '系统繁忙，请稍后再试')

    list.remove(({ id }) => id === row.id)
    if (list.rows.value.length === 0) void list.restart()
    layer.success(texts.cancelled ?? '删除成功')
  })

  return proxyRefs({
    texts,
    subjects,
    chosenId,
    choose,
    rows: list.rows,
    status: computed(() => status.value || list.status.value),
    loadMore: () => chosenId.value === undefined ? settle() : list.loadMore(),
    remove,
  })
}

export type Collection<Row extends { id: number }> = ReturnType<typeof useCollection<Row>>
