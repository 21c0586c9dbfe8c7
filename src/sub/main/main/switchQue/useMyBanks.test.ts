import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { createApp, effectScope } from 'vue'
import { Exam } from '@/api'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import { useMyBanks } from './useMyBanks'

it('shows a list as soon as this list and all lists above it are loaded', async () => {
  const answers = new Map<string, (rows: object[]) => void>()
  vi.spyOn($req, 'getData').mockImplementation(path => new Promise(resolve => answers.set(path, resolve as never)))
  $cache.setUserInfo({ userId: 1, userName: 'zhaomin', token: 'a' })
  const { bought, own, followed, load } = effectScope().run(() => createApp({}).runWithContext(useMyBanks))!
  void load()

  const shownAfter = async (path: string) => {
    answers.get(path)!([{ id: 1 }])
    await flushPromises()
    return [bought, own, followed].map(({ rows }) => rows.length)
  }
  expect(await shownAfter(Exam.GET_USER_TIKU_LIST)).toEqual([0, 0, 0])
  expect(await shownAfter(Exam.ALL_AREA_LIST)).toEqual([1, 1, 0])
  expect(await shownAfter(Exam.GET_ATTEND_EXAM_LIST)).toEqual([1, 1, 1])
})
