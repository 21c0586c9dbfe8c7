import type { Ref } from 'vue'
import { computed, shallowRef } from 'vue'
import { Exam } from '@/api'
import type { MaterialRecord, MaterialTreeNode, TreeChapter } from '@/api/material'
import type { NodeId } from '@/components/tree'
import { leavesOf, pathTo } from '@/components/tree'
import { useFetched } from '@/composables/useFetched'
import { mayRead } from '@/features/material/catalogue'
import { lastChapters } from '@/features/material/useMaterial'
import { usePage } from '@/shell/page'
import { changeQuery } from '@/shell/stack'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'

/** The current chapter of a book, and functions to open others. `onLocked` is called for chapters that are not paid for. */
export function useChapters(book: Ref<MaterialRecord | undefined>, openingId: number, onLocked: () => void) {
  const page = usePage()
  const nodes = computed(() => book.value?.materialTrees ?? [])
  const leaves = computed(() => leavesOf(nodes.value))
  const chapter = shallowRef<TreeChapter>()
  /** Ids from the top of the catalogue down to the chapter that was loaded last. `turn` continues from this chapter. */
  const path = shallowRef<NodeId[]>([])
  const open = shallowRef<ReadonlySet<NodeId>>(new Set())
  /** Id of the chapter to load again after a failure or a purchase. */
  let wantedId = openingId

  const { model: reply, status, load, clear } = useFetched(async (chapterId: number) => {
    const answered = await $req.post(Exam.GET_MATERIAL_TREE_BY_ID, { materialId: book.value!.id, chapterId })
    return answered.resultCode === 'fails' ? null : answered
  })
  const isLocked = computed(() => reply.value?.resultCode === 'PERMISSION_ERROR')
  const needsLogin = computed(() => reply.value?.resultCode === 'NOT_LOGIN')

  function present(shown: TreeChapter) {
    chapter.value = shown
    path.value = pathTo(nodes.value, shown.id)
    open.value = new Set([...open.value, ...path.value])
    lastChapters.set(book.value!.id, shown.id)
    changeQuery(page, { chapterId: shown.id })
  }

  /** Shows a chapter, by default the first one or the one that could not be shown before. */
  async function show(id = wantedId) {
    wantedId = id || leaves.value[0]?.id
    if (!wantedId || wantedId === chapter.value?.id) return clear()
    const hasCome = await load(wantedId)
    if (status.value === 'fail') chapter.value = undefined
    if (!hasCome) return

    const { model } = reply.value!
    if (isLocked.value) {
      wantedId = chapter.value?.id ?? wantedId
      onLocked()
    } else if (model) {
      present(model)
    } else {
      chapter.value = undefined
    }
  }

  const pick = (leaf: MaterialTreeNode) => mayRead(book.value!, leaf) ? show(leaf.id) : onLocked()

  function turn(step: 1 | -1) {
    const next = leaves.value[leaves.value.findIndex(({ id }) => id === path.value.at(-1)) + step]
    if (next) void show(next.id)
    else layer.info(step > 0 ? '已到最后面的章节' : '已是最前面的章节')
  }

  return { chapter, status, isLocked, needsLogin, path, open, show, pick, turn }
}
