import { beforeEach, expect, it, vi } from 'vitest'
import { effectScope, ref } from 'vue'
import { $cache } from '@/utils/cache/userCache'
import type { DialogAnswer } from '@/utils/comm/core/dialog'
import * as dialogs from './useDialog'
import { useChanges, useDraft } from './useDraft'

const logIn = (userId: number) => $cache.setUserInfo({ userId, token: 'T' })

/** A page with a form, as often as it is opened. */
const open = <Value>(name: string, empty: Value) => effectScope().run(() => useDraft(() => name, empty))!

beforeEach(() => {
  localStorage.clear()
  logIn(1)
})

it('keeps what was typed for its user and its form, until it is sent', () => {
  const empty = { title: '', options: ['', ''] }
  const form = open('question', empty)
  form.value.options[1] = '检验批'
  expect(open('question', empty).value).toEqual({ title: '', options: ['', '检验批'] })
  expect(open('other', empty).value).toEqual(empty)

  $cache.loginOut()
  form.value.title = '最小单位'
  logIn(2)
  expect(open('question', empty).value).toEqual(empty)
  logIn(1)
  expect(open('question', empty).value.title).toBe('最小单位')

  form.value = empty
  expect(open('question', empty).value).toEqual({ title: '', options: ['', ''] })
})

it('goes on with changes to a record, unless the user drops them, and says when the record is a newer one', async () => {
  const ask = vi.fn(async (): Promise<DialogAnswer> => 'close')
  const edit = async (version: string) => {
    const changes = effectScope().run(() => useChanges('question7', ''))!
    await changes.open(version)
    return changes
  }
  vi.spyOn(dialogs, 'useDialog').mockReturnValue({ ask })
  const first = await edit('原题')
  expect(ask).not.toHaveBeenCalled()
  first.form.value = '改到一半'

  expect((await edit('原题')).form.value).toBe('改到一半')
  expect(ask).toHaveBeenLastCalledWith(expect.objectContaining({ content: '有修改还没提交，要继续吗？' }))
  expect((await edit('别处的新题')).form.value).toBe('改到一半')
  expect(ask).toHaveBeenLastCalledWith(expect.objectContaining({ content: expect.stringContaining('原内容已有更新') }))

  ask.mockResolvedValueOnce('cancel')
  const last = await edit('别处的新题')
  expect(last.form.value).toBe('别处的新题')
  last.form.value = '改好了'
  last.end()
  ask.mockClear()
  const next = await edit('改好了')
  next.form.value = '已存，但没收到回复'
  await edit('已存，但没收到回复')
  expect(ask).not.toHaveBeenCalled()
})

it('has a text for each question that a sheet turns to', () => {
  const questionId = ref(1)
  const note = effectScope().run(() => useDraft(() => `note${questionId.value}`, ''))!
  note.value = '记到一半'
  questionId.value = 2
  expect(note.value).toBe('')
  questionId.value = 1
  expect(note.value).toBe('记到一半')
})
