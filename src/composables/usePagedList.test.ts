/*
 * Runs the paged list against scripted services and checks which page numbers it requests and
 * which rows it keeps. Cases with a fixed sequence of replies go through `listOf`, which records
 * each request. The others bring their own fetch function, to settle replies by hand or to cut
 * pages from rows that change between loads.
 */
import { expect, it, vi } from 'vitest'
import { createApp, effectScope } from 'vue'
import type { PageQuery } from '@/api/endpoint'
import { usePagedList } from './usePagedList'

/**
 * Vue's `inject` works outside a component only within an app's context, so the composable runs
 * inside this one.
 */
const { runWithContext } = createApp({})

/** A list whose replies are `pages`, one after another; `null` is a failure. After the last one, no reply arrives any more. */
function listOf(pages: (number[] | null)[], options: Parameters<typeof usePagedList<number>>[1] = {}) {
  const fetchPage = vi.fn<(query: PageQuery) => Promise<number[] | null>>(
    async () => pages.length ? pages.shift()! : new Promise<never>(() => {}),
  )
  const scope = effectScope()
  const list = runWithContext(() => scope.run(() => usePagedList(fetchPage, { pageSize: 2, ...options })))!
  const asked = () => fetchPage.mock.calls.map(([{ pageNum }]) => pageNum)
  return { ...list, scope, asked }
}

it('asks for pages until one is not full', async () => {
  const { rows, status, loadMore, asked } = listOf([[1, 2], [3, 4], [5]])
  // The page `[5]` has fewer rows than the page size of 2, so the last two of the five calls
  // resolve without a request.
  for (let turn = 0; turn < 5; turn++) await loadMore()
  expect(rows.value).toEqual([1, 2, 3, 4, 5])
  expect(asked()).toEqual([1, 2, 3])
  expect(status.value).toBe('daodi')
})

it('keeps its rows when a page fails, and asks for the same page again', async () => {
  const { rows, status, loadMore, asked } = listOf([[1, 2], null, [3]])
  await loadMore()
  await loadMore()
  expect([rows.value, status.value]).toEqual([[1, 2], 'fail'])

  await loadMore()
  // The failed load returned before it moved `pageNum`, hence page 2 twice below. Three rows are
  // not above the default `showsEndAbove` of 3, so the status stays empty at the end.
  expect([rows.value, status.value]).toEqual([[1, 2, 3], ''])
  expect(asked()).toEqual([1, 2, 2])
})

it('has the total 0 until a reply brings rows', async () => {
  const { total, loadMore, restart } = listOf([null, [1]])
  await loadMore()
  expect(total.value).toBe(0)

  await loadMore()
  expect(total.value).toBe(1)

  void restart()
  expect(total.value).toBe(0)
})

it('drops replies to requests from before a restart', async () => {
  const answers: ((rows: number[]) => void)[] = []
  const { rows, loading, loadMore, restart } = runWithContext(() => usePagedList(() => new Promise<number[]>(resolve => answers.push(resolve))))
  void loadMore()
  void restart()
  answers[0]([1])
  await Promise.resolve()
  // `loading` now belongs to the second request, so the dropped reply must not clear it.
  expect([rows.value, loading.value]).toEqual([[], true])

  answers[1]([2])
  await vi.waitFor(() => expect(rows.value).toEqual([2]))
})

const isEven = (row: number) => row % 2 === 0
const untilEmpty = { isShown: isEven, enough: 2, hasMore: ({ datas }: { datas: number[] }) => datas.length > 0 }

// With `enough` at 2, `[1, 2]` shows one row and `[3, 5]` none, so loading goes on. `[4, 6]` shows
// two and stops it, and `[8]` is never requested.
it.each<[string, (number[] | null)[], number[], number[]]>([
  ['a page brings enough rows to show', [[1, 2], [3, 5], [4, 6], [8]], [2, 4, 6], [1, 2, 3]],
  ['a page is empty', [[1, 3], [4], []], [4], [1, 2, 3]],
  ['a page fails', [[1, 2], null, [4, 6]], [2], [1, 2]],
])('loads further pages by itself until %s', async (_, pages, shown, numbers) => {
  const { rows, loadMore, asked } = listOf(pages, untilEmpty)
  await loadMore()
  expect(rows.value).toEqual(shown)
  expect(asked()).toEqual(numbers)
})

it('loads no further pages after its screen has closed', async () => {
  const { scope, loadMore, asked } = listOf([[1], [3], [5]], untilEmpty)
  const loaded = loadMore()
  // Page 1 is already requested but not yet handled. Its single odd row would otherwise lead
  // straight to page 2.
  scope.stop()
  await loaded
  expect(asked()).toEqual([1])
})

it('shows as many rows as before when it is loaded again, also after a failure', async () => {
  const stored = Array.from({ length: 7 }, (_, at) => at)
  let isLost = false
  const list = runWithContext(() => usePagedList(async ({ pageNum }) =>
    isLost && pageNum === 2 ? null : stored.slice((pageNum - 1) * 2, pageNum * 2), { pageSize: 2 })) // the service never sends more than two rows
  for (let page = 0; page < 3; page++) await list.loadMore()

  stored[4] = 44
  isLost = true
  await list.restart({ keepRows: true })
  // Rows are replaced only once all three pages have arrived. Page 2 failed, so even the fresh
  // page 1 is discarded.
  expect([list.rows.value, list.status.value]).toEqual([[0, 1, 2, 3, 4, 5], 'fail'])
  isLost = false
  await list.restart({ keepRows: true })
  expect(list.rows.value).toEqual([0, 1, 2, 3, 44, 5])
  await list.loadMore()
  expect([list.rows.value, list.more.value]).toEqual([stored, false])
})

// Twenty rows are loaded before the deletion, in pages of 10. After 1 deletion, page 2 is read
// again and its first 9 rows are skipped as known. After 10, page 2 is wholly new. After 12,
// loading goes back to page 1 and skips 8.
it.each([1, 10, 12])('neither skips nor repeats a row after %i rows were deleted', async (count) => {
  let stored = Array.from({ length: 35 }, (_, at) => at)
  const list = runWithContext(() => usePagedList(async ({ pageNum, pageSize }) => stored.slice((pageNum - 1) * pageSize, pageNum * pageSize)))
  await list.loadMore()
  await list.loadMore()

  stored = stored.slice(count)
  list.remove(row => row < count)
  while (await list.loadMore());
  expect(list.rows.value).toEqual(stored)
})
