import { computed, onScopeDispose, ref, shallowRef } from 'vue'
import type { PageQuery, PageResult } from '@/api/endpoint'
import { usePage } from '@/shell/page'
import { latestOnly } from './latestOnly'

/** The state of a list. `uniTip` shows a line for each. */
export type ListStatus = 'load' | 'daodi' | 'nodata' | 'fail' | ''

interface Options<Row> {
  pageSize?: number
  /** Whether more pages follow; by default as long as pages are full. `shown` is the number of rows that are visible so far. */
  hasMore?: (page: PageResult<Row>, shown: number) => boolean
  /** The end of the list is marked only when it has more rows than this. */
  showsEndAbove?: number
  /** Whether a row is visible. Hidden rows still count as rows of their page. */
  isShown?: (row: Row) => boolean
  /** When a page brings fewer visible rows than this, the next page is loaded at once. */
  enough?: number
}

/**
 * The rows of a list that is loaded page by page. When a page fails (`null`), the rows stay, and the next call loads the
 * same page again. A reply without a list of rows counts as an empty page. Replies from before a restart are dropped.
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
  /** Number of rows removed since the last page. The service's later rows have moved up by this number. */
  let removed = 0
  /** Pages up to this number appear together. After a restart these are all pages that were visible, so the list keeps its place. */
  let together = 1
  const asking = latestOnly()
  const life = usePage()
  let onItsWay = Promise.resolve(false)

  /** Returns true when a page has arrived and more may follow. A call while a page is being loaded waits for that page. */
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

  /** Loads the list again from its first page. With `keepRows`, the old rows stay until as many pages have arrived, or `pages` of them. */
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

  /** Removes rows that the service has deleted. The next page then starts earlier, so that no row is skipped. */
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

  // after the screen has closed, a reply under way is dropped and no further page is loaded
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
