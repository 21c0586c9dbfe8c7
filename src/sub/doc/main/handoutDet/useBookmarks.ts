/*
 * Loads the bookmarks of a book and switches the one of the current chapter. `isBookmark` is
 * derived from the loaded list, so after a successful request `toggle` only has to change that
 * list, without loading it again.
 */
import type { Ref } from 'vue'
import { computed } from 'vue'
import { Exam } from '@/api'
import type { TreeChapter } from '@/api/material'
import { useBusy } from '@/composables/useBusy'
import { useFetched } from '@/composables/useFetched'
import { submit } from '@/features/account/submit'
import { $req } from '@/utils/comm/core/request'

/** The user's bookmarks in a book, the newest first. */
export function useBookmarks(ebookId: number, chapter: Ref<TreeChapter | undefined>) {
  const { model: list, status, load } = useFetched(() => $req.getData(Exam.GET_USER_BOOKMARK, { ebookId }))
  const isBookmark = computed(() => !!list.value?.some(({ chapterId }) => chapterId === chapter.value?.id))

  const { run: toggle } = useBusy(async () => {
    if (!chapter.value) return

    const { id: chapterId, treeTitle: content } = chapter.value
    // Decided before the request, so that the endpoint and the later change of the list agree.
    const adds = !isBookmark.value
    const endpoint = adds ? Exam.ADD_USER_BOOKMARK : Exam.DELETE_USER_BOOKMARK
    if (!await submit(endpoint, { ebookId, chapterId }, { loading: '', failure: '操作失败，请重试' })) return

    // The chapter is taken out in both cases, so adding it puts it in front without a duplicate.
    const others = list.value?.filter(bookmark => bookmark.chapterId !== chapterId) ?? []
    list.value = adds ? [{ chapterId, content }, ...others] : others
  })

  return { list, status, isBookmark, load, toggle }
}
