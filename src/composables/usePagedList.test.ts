import { expect, it, vi } from 'vitest'
import { createApp, effectScope } from 'vue'
import type { PageQuery } from '@/api/endpoint'
import { usePagedList } from './usePagedList'

const { runWithContext } = createApp({})

/** A list over pages that are given one by one; null fails. Without more of them, a reply never comes. */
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
  expect([rows.value, status.value]).toEqual([[1, 2, 3], ''])
  expect(asked()).toEqual([1, 2, 2])
})

it('counts no rows until a reply has told of some', async () => {
  const { total, loadMore, restart } = listOf([null, [1]])
  await loadMore()
  expect(total.value).toBe(0)

  await loadMore()
  expect(total.value).toBe(1)

  void restart()
  expect(total.value).toBe(0)
})

it('drops the reply of an earlier run', async () => {
  const answers: ((rows: number[]) => void)[] = []
  const { rows, loading, loadMore, restart } = runWithContext(() => usePagedList(() => new Promise<number[]>(resolve => answers.push(resolve))))
  void loadMore()
  void restart()
  answers[0]([1])
  await Promise.resolve()
  expect([rows.value, loading.value]).toEqual([[], true])

  answers[1]([2])
  await vi.waitFor(() => expect(rows.value).toEqual([2]))
})

const isEven = (row: number) => row % 2 === 0
const untilEmpty = { isShown: isEven, enough: 2, hasMore: ({ datas }: { datas: number[] }) => datas.length > 0 }

it.each<[string, (number[] | null)[], number[], number[]]>([
  ['one page brings enough', [[1, 2], [3, 5], [4, 6], [8]], [2, 4, 6], [1, 2, 3]],
  ['a page is empty', [[1, 3], [4], []], [4], [1, 2, 3]],
  ['a page fails', [[1, 2], null, [4, 6]], [2], [1, 2]],
])('goes on by itself until %s', async (_, pages, shown, numbers) => {
  const { rows, loadMore, asked } = listOf(pages, untilEmpty)
  await loadMore()
  expect(rows.value).toEqual(shown)
  expect(asked()).toEqual(numbers)
})

it('stops going on when its page has gone', async () => {
  const { scope, loadMore, asked } = listOf([[1], [3], [5]], untilEmpty)
  const loaded = loadMore()
  scope.stop()
  await loaded
  expect(asked()).toEqual([1])
})

it('stays as long as it was while it is asked for anew, also after a failure', async () => {
  const stored = Array.from({ length: 7 }, (_, at) => at)
  let isLost = false
  const list = runWithContext(() => usePagedList(async ({ pageNum }) =>
    isLost && pageNum === 2 ? null : stored.slice((pageNum - 1) * 2, pageNum * 2), { pageSize: 2 })) // never more than two
  for (let page = 0; page < 3; page++) await list.loadMore()

  stored[4] = 44
  isLost = true
  await list.restart({ keepRows: true })
  expect([list.rows.value, list.status.value]).toEqual([[0, 1, 2, 3, 4, 5], 'fail'])
  isLost = false
  await list.restart({ keepRows: true })
  expect(list.rows.value).toEqual([0, 1, 2, 3, 44, 5])
  await list.loadMore()
  expect([list.rows.value, list.more.value]).toEqual([stored, false])
})

it.each([1, 10, 12])('neither skips nor repeats a row after %i were deleted', async (count) => {
  let stored = Array.from({ length: 35 }, (_, at) => at)
  const list = runWithContext(() => usePagedList(async ({ pageNum, pageSize }) => stored.slice((pageNum - 1) * pageSize, pageNum * pageSize)))
  await list.loadMore()
  await list.loadMore()

  stored = stored.slice(count)
  list.remove(row => row < count)
  while (await list.loadMore());
  expect(list.rows.value).toEqual(stored)
})
