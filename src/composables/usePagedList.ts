import { computed, onScopeDispose, ref, shallowRef } from 'vue'
import type { PageQuery, PageResult } from '@/api/endpoint'
import { usePage } from '@/shell/page'
import { latestOnly } from './latestOnly'

/** Which line stands under a list, in the words of `uniTip`. */
export type ListStatus = 'load' | 'daodi' | 'nodata' | 'fail' | ''

interface Options<Row> {
  pageSize?: number
  /** Whether more pages follow; by default while a page came full. `shown` counts all rows so far. */
  hasMore?: (page: PageResult<Row>, shown: number) => boolean
  /** The end of the list is told only when it holds more rows than this. */
  showsEndAbove?: number
  /** Leaves out rows, which still count as rows of their page. */
  isShown?: (row: Row) => boolean
  /** A page that brings fewer rows to show is followed by the next one at once. */
  enough?: number
}

/**
 * The rows of a list that comes in pages. A page that failed (`null`) is asked for again at the next chance, and the
 * rows stay; a reply that leaves its rows out has none. Replies from before a restart are dropped.
 */
export function usePagedList<Row>(
  fetchPage: (query: PageQuery) => Promise<PageResult<Row> | Row[] | null>,
  {
    pageSize = 10,
    hasMore = page => page.datas.length >= pageSize,
    showsEndAbove = 3,
    isShown = () => true,
    enough = 0,
  }: Options<Row> = {},
) {
  const rows = shallowRef<Row[]>([])
  const total = ref(0)
  const loading = ref(false)
  const failed = ref(false)
  const more = ref(true)
  let pageNum = 1
  /** By so many rows the service's list has moved up since the last page. */
  let removed = 0
  /** The pages up to this one show together: all that a list had when it was asked for anew, so that it keeps its place. */
  let together = 1
  const asking = latestOnly()
  const life = usePage()
  let onItsWay = Promise.resolve(false)

  /** True when rows came and more may follow. A call while a page is on its way waits for that page. */
  function loadMore(): Promise<boolean> {
    if (!loading.value) onItsWay = more.value ? loadPages() : Promise.resolve(false)
    return onItsWay
  }

  async function loadPages(): Promise<boolean> {
    const isOvertaken = asking.begin()
    loading.value = true
    const before = pageNum === 1 ? [] : rows.value
    const pagesBack = Math.min(Math.ceil(removed / pageSize), pageNum - 1)
    const known = pagesBack && pagesBack * pageSize - removed
    const loaded: Row[] = []
    let next = pageNum - pagesBack
    let shown: Row[]
    let page: PageResult<Row>
    do {
      const reply = await fetchPage({ pageNum: next, pageSize })
      if (isOvertaken()) return false

      failed.value = reply === null
      if (reply === null) {
        loading.value = false
        return false
      }
      page = Array.isArray(reply) ? { datas: reply, totalCount: 0 } : { ...reply, datas: reply.datas ?? [] }
      loaded.push(...page.datas)
      shown = loaded.slice(known).filter(isShown)
      more.value = hasMore(page, before.length + shown.length)
      next++
    } while (more.value && next <= together)

    loading.value = false
    rows.value = [...before, ...shown]
    total.value = page.totalCount || rows.value.length
    pageNum = next
    removed = 0
    if (more.value) life.lookForBottom()
    return shown.length < enough ? loadMore() : more.value
  }

  /** From the first page on. With `keepRows` the old rows stay until as many `pages` have come anew. */
  function restart({ keepRows = false, pages }: { keepRows?: boolean, pages?: number } = {}) {
    asking.drop()
    together = pages ?? (keepRows ? Math.max(together, pageNum - 1) : 1)
    pageNum = 1
    more.value = true
    loading.value = false
    failed.value = false
    if (!keepRows) {
      rows.value = []
      total.value = 0
    }
    return loadMore()
  }

  /** For rows that the service has deleted. What moves up into their places is not skipped; a page on its way is asked for anew. */
  function remove(isGone: (row: Row) => boolean) {
    const left = rows.value.filter(row => !isGone(row))
    const count = rows.value.length - left.length
    total.value -= count
    removed += count
    rows.value = left
    if (count && loading.value) {
      asking.drop()
      onItsWay = loadPages()
    }
  }

  // nobody waits any more, neither for the reply nor for the pages after it
  onScopeDispose(asking.drop, true)

  const status = computed<ListStatus>(() => {
    if (loading.value) return 'load'
    if (failed.value) return 'fail'
    if (more.value) return ''
    if (rows.value.length === 0) return 'nodata'
    return rows.value.length > showsEndAbove ? 'daodi' : ''
  })

  return { rows, total, loading, failed, more, status, loadMore, restart, remove }
}
