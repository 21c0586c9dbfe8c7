/*
 * Loads the notes on a book's chapters as one flat list and derives the groups from it. Changes
 * reach the groups through that list: `add` loads it again, while `remove` filters it in place.
 */
import { computed } from 'vue'
import { Exam } from '@/api'
import type { UserNote } from '@/api/attempt'
import { CHAPTER_NOTE } from '@/api/material'
import { useDialog } from '@/composables/useDialog'
import { useFetched } from '@/composables/useFetched'
import { isDone } from '@/features/account/submit'
import { layer } from '@/utils/comm/core/layer'
import { $req, whileLoading } from '@/utils/comm/core/request'

export interface NoteGroup {
  chapterId: number
  treeTitle?: string
  children: UserNote[]
}

/** Groups notes by chapter, in the order of the first note of each chapter. */
const byChapter = (notes: UserNote[]) => [...new Set(notes.map(({ dataId }) => dataId!))].map((chapterId): NoteGroup => {
  const children = notes.filter(({ dataId }) => dataId === chapterId)
  // Each id comes from a note, so a group has at least one child, and the first one supplies the
  // title.
  return { chapterId, treeTitle: children[0].treeTitle, children }
})

/** The user's notes in a book. */
export function useChapterNotes(srcDataId: number) {
  const dialog = useDialog()
  const { model: notes, status, load } = useFetched(() => $req.getData(Exam.GET_USER_NOTE, { srcDataId, type: CHAPTER_NOTE }))
  const groups = computed(() => byChapter(notes.value ?? []))

  /** Returns true if the note has been saved. */
  async function add(note: { content: string, dataId: number, tclassId: number }) {
    if (!isDone(await whileLoading($req.post(Exam.ADD_OR_UPDATE_USER_NOTE, { ...note, srcDataId, type: CHAPTER_NOTE })))) return false

    layer.info('新增成功')
    // Not awaited: the caller learns of the success at once, while the new note appears when the
    // list arrives.
    void load()
    return true
  }

  async function remove({ id }: UserNote) {
    if (await dialog.ask({ content: '你确定要删除吗？' }) !== 'confirm') return
    // The note leaves the list only after the server has confirmed. If it was the last one of its
    // chapter, the group disappears too.
    if (isDone(await $req.post(Exam.DELETE_USER_NOTE, { id }))) notes.value = notes.value!.filter(note => note.id !== id)
  }

  return { groups, status, load, add, remove }
}
