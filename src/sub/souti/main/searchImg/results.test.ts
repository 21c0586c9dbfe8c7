import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { ref } from 'vue'
import type { FoundQuestion } from '@/features/search/answers'
import type { QuestRow } from '@/utils/bus/comm/sqlite/questionCopy'
import { sqliteHelper } from '@/utils/bus/comm/sqliteHelper'
import type { ExamClass } from '@/utils/cache/records'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import type { Finder } from './results'
import { findInOwnBank, useResults } from './results'

/** Opens a photographed page with three questions. The service replies to a search when the test calls `reply`. */
function openPage() {
  const replies = new Map<string, (hits: FoundQuestion[] | null) => void>()
  const find: Finder = ({ keyword }) => new Promise(reply => replies.set(keyword, reply))
  const current = ref(0)
  const results = useResults(find, ['一', '二', '三'].map(keyword => ({ keyword, type: 3 })), current)

  async function reply(keyword: string, id: number | null) {
    replies.get(keyword)!(id ? [{ id } as FoundQuestion] : null)
    replies.delete(keyword)
    await flushPromises()
  }
  async function turnTo(index: number) {
    current.value = index
    await flushPromises()
  }
  const found = () => results.askList.value.map(({ status, results: [hit] }) => hit?.id ?? status)
  return { ...results, reply, turnTo, found }
}

it('searches for a question when it is first shown, and adds a late reply to the right question', async () => {
  const { reply, turnTo, found } = openPage()
  await turnTo(1)
  await reply('一', 11)
  await turnTo(0)
  expect(found()).toEqual([11, 'load', 'new'])
})

it('marks a failed search as failed, and repeats it when its question is shown again', async () => {
  const { reply, turnTo, found } = openPage()
  await reply('一', null)
  expect(found()[0]).toBe('fail')
  await turnTo(1)
  await turnTo(0)
  await reply('一', 11)
  expect(found()[0]).toBe(11)
})

it('ignores the reply to a text that the user has corrected in the meantime', async () => {
  const { reply, refresh, found } = openPage()
  refresh({ keyword: '壹', type: 3 })
  await flushPromises()
  await reply('壹', 12)
  await reply('一', 11)
  expect(found()).toEqual([12, 'new', 'new'])
})

it('lists questions of an own bank in the order of the service, with answers, and leaves out questions that the phone lacks', async () => {
  const row = (id: number) =>
    ({ id, isAnswer: 1, content: '{"content":"题干"}', answerContent: '{"strAnswerList":["A","C"]}', answerAnalysis: '解析' })
  vi.spyOn($cache, 'getExamClass').mockReturnValue({ sid: 7 } as ExamClass)
  vi.spyOn($req, 'getData').mockResolvedValue([2, 9, 5] as never)
  vi.spyOn(sqliteHelper, 'queryQuest').mockResolvedValue([row(5), row(2)] as QuestRow[])

  expect(await findInOwnBank({ keyword: '题干', type: 1 })).toMatchObject([
    { id: 2, stem: { content: '题干' }, answer: { text: 'A,C', analysis: '解析' } },
    { id: 5 },
  ])
})
