import { computed, ref, shallowRef } from 'vue'
import { Course } from '@/api'
import type { CourseNote } from '@/api/course'
import type { PageQuery } from '@/api/endpoint'
import { usePagedList } from '@/composables/usePagedList'
import { useLoadingOn } from '@/composables/useLoadingOn'
import { $cache } from '@/utils/cache/userCache'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'

const ALL = { id: 0, text: '全部' }

/** The user's notes by subject, and those that a search finds among them. The subject's list waits behind a search. */
export function useCourseNotes() {
  const tabs = shallowRef([ALL])
  const tabIndex = ref(0)
  const tclassId = computed(() => tabs.value[tabIndex.value].id || undefined)
  /** What was confirmed, whatever the box holds by now. */
  const word = ref('')

  const fetchPage = (page: PageQuery, courseName?: string) => $req.getData(Course.NOTE_LIST, { ...page, tclassId: tclassId.value, courseName })
  const ofClass = usePagedList(page => fetchPage(page))
  const found = usePagedList(page => fetchPage(page, word.value))
  const list = computed(() => word.value ? found : ofClass)

  function changeExamClass(index: number) {
    tabIndex.value = index
    word.value = ''
    void ofClass.restart()
  }

  /** Opens on the user's subject, if it has notes. */
  async function getTClassList() {
    const classes = await $req.getData(Course.NOTE_LIST_TCLASS_TAB) ?? []
    tabs.value = [ALL, ...classes.map(({ id, className }) => ({ id, text: className }))]
    changeExamClass(Math.max(0, tabs.value.findIndex(({ id }) => id === $cache.getExamClass()?.tid)))
  }

  function search(typed: string) {
    word.value = typed
    if (typed) void found.restart()
  }

  async function delNote({ id }: CourseNote) {
    const { resultCode, resultMsg } = await $req.post(Course.DEL_NOTE, { noteId: id })
    if (resultCode !== 'SUCCESS') return layer.info(resultMsg || '系统错误，请重试！')

    for (const one of [ofClass, found]) one.remove(note => note.id === id)
  }

  const hasTabs = ref(false)
  void getTClassList().then(() => hasTabs.value = true)
  useLoadingOn(() => hasTabs.value && $cache.isLoginSync() ? list.value : undefined)

  return {
    tabs,
    tabIndex,
    tclassId,
    notes: computed(() => list.value.rows.value),
    total: computed(() => list.value.total.value),
    status: computed(() => hasTabs.value ? list.value.status.value : 'load'),
    loadMore: () => list.value.loadMore(),
    changeExamClass,
    search,
    delNote,
  }
}
