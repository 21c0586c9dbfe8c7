import { computed, ref } from 'vue'
import { Exam } from '@/api'
import type { PageQuery } from '@/api/endpoint'
import type { ListedNote } from '@/api/kept'
import { reloadOnReturn } from '@/composables/reloadOnReturn'
import { usePagedList } from '@/composables/usePagedList'
import { submit } from '@/features/account/submit'
import { useSubjectChoice } from '@/features/mine/useSubjectChoice'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'

/** The notes of one kind in the chosen subject: all of them, or those that a search has found. */
export function useNotes(type: string, isMyIndex: boolean) {
  const keyword = ref('')

  const fetchPage = ({ pageNum: page, pageSize: limit }: PageQuery, keyword?: string) =>
    $req.getData(Exam.GET_USER_NOTE_LIST, { limit, type, page, tclassId: subject.chosenId.value!, keyword })

  const all = usePagedList<ListedNote>(fetchPage)
  const found = usePagedList<ListedNote>(page => fetchPage(page, keyword.value))
  for (const list of [all, found]) reloadOnReturn(list)
  const shown = computed(() => keyword.value ? found : all)

  const subject = useSubjectChoice({
    fetchSubjects: () => $req.getData(Exam.GET_USER_NOTE_TCLASS_TAB, { type }),
    fallsBack: isMyIndex || !$cache.getExamClass()?.tid,
    onChoice() {
      void all.restart()
      if (keyword.value) void found.restart()
    },
  })

  function search(text: string) {
    keyword.value = text
    if (text && subject.chosenId.value) void found.restart()
  }

  async function delNote({ id }: ListedNote) {
    if (!await submit(Exam.DELETE_USER_NOTE, { id }, { failure: '系统错误，请重试！' })) return

    const isGone = (note: ListedNote) => note.id === id
    if (all.total.value && !all.rows.value.some(isGone)) all.total.value -= 1 // `remove` lowers the total only for loaded rows
    all.remove(isGone)
    found.remove(isGone)
  }

  /** While a search loads or after it has failed, this is the status of the search, otherwise that of all notes. */
  const status = computed(() => {
    const { loading, failed, status } = shown.value
    return subject.status.value || (loading.value || failed.value ? status.value : all.status.value)
  })

  return {
    subject,
    notes: computed(() => shown.value.rows.value),
    total: computed(() => shown.value.total.value),
    status,
    loadMore: () => subject.chosenId.value ? shown.value.loadMore() : subject.settle(),
    search,
    delNote,
  }
}
