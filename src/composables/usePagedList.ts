import { computed, onScopeDispose, ref, shallowRef } from 'vue'
import type { PageQuery, PageResult } from '@/api/endpoint'
import { usePage } from '@/shell/page'
import { latestOnly } from './latestOnly'

/** Which line stands under a list, in the words of `uniTip`. */
export type ListStatus = 'load' | 'daodi' | 'nodata' | 'fail' | ''

interface Options<Row> {
  pageSize?: number
  /** Whether more pages follow; by default while a page came full. `shown` counts all rows so far, `asked` those that the page may hold. */
  hasMore?: (page: PageResult<Row>, shown: number, asked: number) => boolean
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
    hasMore = (page, _, asked) => page.datas.length >= asked,
    showsEndAbove = 3,
    isShown = () => true,
    enough = 0,
  }: Options<Row> = {},
) {
  const rows = shallowRef<Row[]>([])
  /** So many rows the service has; missing while nobody knows. */
  const total = ref<number>()
  const loading = ref(false)
  const failed = ref(false)
  const more = ref(true)
  let pageNum = 1
  /** By so many rows the service's list has moved up since the last page. */
  let removed = 0
  /** So many pages come with the next request: all that a list had when it was asked for anew, so that it keeps its place. */
  let together = 1
  const asking = latestOnly()
  const life = usePage()
  let onItsWay = Promise.resolve(false)

  /** True when rows came and more may follow. A call while a page is on its way waits for that page. */
  function loadMore(): Promise<boolean> {
    if (!loading.value) onItsWay = more.value ? loadPage() : Promise.resolve(false)
    return onItsWay
  }

  async function loadPage(): Promise<boolean> {
    const isOvertaken = asking.begin()
    loading.value = true
    const pagesBack = Math.min(Math.ceil(removed / pageSize), pageNum - 1)
    const asked = together * pageSize
    const reply = await fetchPage({ pageNum: pageNum - pagesBack, pageSize: asked })
    if (isOvertaken()) return false

    loading.value = false
    failed.value = reply === null
    if (reply === null) return false

    const page = Array.isArray(reply) ? { datas: reply, totalCount: 0 } : { ...reply, datas: reply.datas ?? [] }

    const shown = page.datas.slice(pagesBack && pagesBack * pageSize - removed).filter(isShown)
    rows.value = pageNum === 1 ? shown : [...rows.value, ...shown]
    total.value = page.totalCount || rows.value.length
    more.value = hasMore(page, rows.value.length, asked)
    pageNum += together - pagesBack
    together = 1
    removed = 0
    if (more.value) life.lookForBottom()
    return shown.length < enough ? loadMore() : more.value
  }

  /** From the first page on. With `keepRows` the old rows stay until as many new ones are there. */
  function restart({ keepRows = false } = {}) {
    asking.drop()
    together = keepRows ? Math.max(together, pageNum - 1) : 1
    pageNum = 1
    more.value = true
    loading.value = false
    failed.value = false
    if (!keepRows) {
      rows.value = []
      total.value = undefined
    }
    return loadMore()
  }

  /** For rows that the service has deleted. What moves up into their places is not skipped; a page on its way is asked for anew. */
  function remove(isGone: (row: Row) => boolean) {
    const left = rows.value.filter(row => !isGone(row))
    const count = rows.value.length - left.length
    if (total.value !== undefined) total.value -= count
    removed += count
    rows.value = left
    if (count && loading.value) {
      asking.drop()
      onItsWay = loadPage()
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
