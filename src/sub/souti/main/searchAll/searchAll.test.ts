import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { createApp } from 'vue'
import { Ask, Course, Exam } from '@/api'
import type { ExamHit } from '@/api/bank'
import { $req } from '@/utils/comm/core/request'
import { examNameOf, listedBanks, shownName } from './bankHits'
import { useCatalogues } from './useCatalogues'

const bank = (level: number, showName: string, secondId = 1, resultType = 1): ExamHit => ({ resultType, level, showName, secondId })

it.each([
  [3, '二级建造师 - 施工管理', '二级建造师 / 施工管理', '二级建造师'],
  [3, '二级建造师-施工管理', '二级建造师 / 施工管理', '二级建造师'],
  [3, 'CET-4 - 听力/阅读', 'CET-4 / 听力/阅读', 'CET-4'],
  [2, 'CET-4', 'CET-4', 'CET-4'],
  [1, '建筑工程', '建筑工程', ''],
])('shows a hit on level %i with the name "%s" as "%s", and names its exam "%s"', (level, name, shown, exam) => {
  expect([shownName(bank(level, name)), examNameOf(bank(level, name))]).toEqual([shown, exam])
})

it('lists a subject in place of its exam, and leaves out hits that are neither exam nor subject', () => {
  const hits = [bank(2, '甲'), bank(2, '乙', 2), bank(3, '甲-一'), bank(3, '乙-一', 2, 2), bank(0, '丙', 3)]
  expect(listedBanks(hits).map(({ showName }) => showName)).toEqual(['乙', '甲-一'])
})

/** Starts a search in three catalogues. A catalogue replies when the test calls `reply`. */
function startSearch() {
  const waiting = new Map<string, (model: unknown) => void>()
  const getData = vi.spyOn($req, 'getData').mockImplementation(path => new Promise(resolve => waiting.set(path, resolve)))
  const found = createApp({}).runWithContext(() => useCatalogues(['questions', 'banks', 'courses'], 0))
  found.search({ type: 0, keyword: '施工' })

  async function reply(path: string, model: unknown) {
    waiting.get(path)!(model)
    await flushPromises()
  }
  return { found, reply, getData }
}

const courses = (count: number) => ({ datas: Array.from({ length: count }, (_, id) => ({ id, name: '课' })) })

it('shows the first tab with hits, whichever catalogue replies first, until the user chooses a tab', async () => {
  const { found, reply } = startSearch()
  await reply(Course.GET_COURSE_LIST, courses(1))
  expect(found.current.value).toBe('courses')
  await reply(Exam.SEARCH_EXAM, [bank(2, '甲')])
  expect(found.current.value).toBe('banks')

  found.chosen.value = 'courses'
  await reply(Ask.SEARCH, [{ id: 1, stem: {} }])
  expect(found.tabs.value.map(({ text }) => text)).toEqual(['试题', '题库', '课程'])
  expect(found.current.value).toBe('courses')
})

it.each([[courses(0), 'nodata'], [null, 'fail']])('waits for the last catalogue if the others have no hits: after the reply %j, the status is "%s"', async (last, status) => {
  const { found, reply } = startSearch()
  await reply(Ask.SEARCH, [])
  await reply(Exam.SEARCH_EXAM, [])
  expect(found.status.value).toBe('load')
  await reply(Course.GET_COURSE_LIST, last)
  expect(found.status.value).toBe(status)
})

it('shows a tab for a catalogue whose request has failed, where the user can try again', async () => {
  const { found, reply } = startSearch()
  await reply(Ask.SEARCH, null)
  await reply(Exam.SEARCH_EXAM, [bank(2, '甲')])
  await reply(Course.GET_COURSE_LIST, courses(0))
  expect(found.tabs.value.map(({ text }) => text)).toEqual(['试题', '题库'])
  expect(found.current.value).toBe('banks')

  found.chosen.value = 'questions'
  expect(found.status.value).toBe('fail')
  void found.loadMore()
  await reply(Ask.SEARCH, [])
  expect([found.current.value, found.status.value]).toEqual(['questions', 'nodata'])
})

it('keeps the rows when a later page fails, and requests that page again', async () => {
  const { found, reply, getData } = startSearch()
  await reply(Course.GET_COURSE_LIST, courses(10))
  void found.loadMore()
  await reply(Course.GET_COURSE_LIST, null)
  void found.loadMore()
  expect(found.lists.courses.rows.value).toHaveLength(10)
  expect(getData).toHaveBeenLastCalledWith(Course.GET_COURSE_LIST, { pageNum: 2, pageSize: 10, name: '施工' })
})
