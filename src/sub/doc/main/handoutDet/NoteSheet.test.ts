/*
 * Mounts the sheet on a stored text whose key names only the book, and reads the text box chapter
 * by chapter.
 */
import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { $cache } from '@/utils/cache/userCache'
import NoteSheet from './NoteSheet.vue'

it('shows a text that an earlier version kept for the whole book in the first chapter, and nowhere else', async () => {
  $cache.setUserInfo({ userId: 1, token: 'T' })
  $cache.setStorageSync('Comm.UNSENT_TEXTS', { book7: '记到一半' }, { suffix: 1 })
  const sheet = mount(NoteSheet, { props: { bookId: 7, chapterId: 71, save: async () => true, show: false } })
  // Hiding the sheet before the chapter changes makes each reading follow a fresh opening,
  // including the return to chapter 71.
  const textIn = async (chapterId: number) => {
    await sheet.setProps({ show: false, chapterId })
    await sheet.setProps({ show: true })
    return sheet.get('textarea').element.value
  }
  expect([await textIn(71), await textIn(72), await textIn(71)]).toEqual(['记到一半', '', '记到一半'])
})
