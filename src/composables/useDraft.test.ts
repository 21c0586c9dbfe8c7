/*
 * Checks that unsent texts are stored per user and per form name, and vanish once they are set
 * back to empty. Opening the same name again stands for a return to the page, since each call
 * reads the storage anew.
 */
import { beforeEach, expect, it } from 'vitest'
import { effectScope, ref } from 'vue'
import { $cache } from '@/utils/cache/userCache'
import { useDraft } from './useDraft'

const logIn = (userId: number) => $cache.setUserInfo({ userId, token: 'T' })

/** Opens a page with a form. */
const open = <Value>(name: string, empty: Value) => effectScope().run(() => useDraft(() => name, empty))!

beforeEach(() => {
  localStorage.clear()
  logIn(1)
})

it('keeps the text of each user and each form until it is sent', () => {
  const empty = { title: '', options: ['', ''] }
  const form = open('question', empty)
  // A change deep inside the form must be stored too. It lands in a clone, so `empty` itself stays
  // blank for the comparisons below.
  form.value.options[1] = '检验批'
  expect(open('question', empty).value).toEqual({ title: '', options: ['', '检验批'] })
  expect(open('other', empty).value).toEqual(empty)

  $cache.loginOut()
  // Nobody is logged in here, yet the text goes to user 1, because the open form remembers its
  // last user.
  form.value.title = '最小单位'
  logIn(2)
  expect(open('question', empty).value).toEqual(empty)
  logIn(1)
  expect(open('question', empty).value.title).toBe('最小单位')

  form.value = empty
  expect(open('question', empty).value).toEqual({ title: '', options: ['', ''] })
})

it('keeps a text of its own for each question when the name changes', () => {
  const questionId = ref(1)
  const note = effectScope().run(() => useDraft(() => `note${questionId.value}`, ''))!
  note.value = '记到一半'
  // The draft is swapped synchronously, so the next line can read it without waiting.
  questionId.value = 2
  expect(note.value).toBe('')
  questionId.value = 1
  expect(note.value).toBe('记到一半')
})
