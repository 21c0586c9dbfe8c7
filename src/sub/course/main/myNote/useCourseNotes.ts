import { computed, ref, shallowRef } from 'vue'
import { Course } from '@/api'
import type { CourseNote } from '@/api/course'
import type { PageQuery } from '@/api/endpoint'
import { reloadOnReturn } from '@/composables/reloadOnReturn'
import { usePagedList } from '@/composables/usePagedList'
import { onReachBottom } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'

const ALL = { id: 0, text: '全部' }

/** The user's notes on the courses of a subject, and the results of a search in them. A search keeps the list of the subject. */
export function useCourseNotes() {
  const tabs = shallowRef([ALL])
  const tabIndex = ref(0)
  const tabsState = ref<'asked' | 'there' | 'missing'>('asked')
  const tclassId = computed(() => tabs.value[tabIndex.value].id || undefined)
  /** The text of the current search. The text in the search box may be newer. */
  const word = ref('')

  const fetchPage = (page: PageQuery, courseName?: string) => $req.getData(Course.NOTE_LIST, { ...page, tclassId: tclassId.value, courseName })
  const ofClass = usePagedList(page => fetchPage(page))
  const found = usePagedList(page => fetchPage(page, word.value))
  for (const one of [ofClass, found]) reloadOnReturn(one)
  const list = computed(() => word.value ? found : ofClass)

  function changeExamClass(index: number) {
    tabIndex.value = index
    word.value = ''
    void ofClass.restart()
  }

  /** Loads the subjects with notes as tabs, and opens the tab of the user's own subject, if there is one. */
  async function getTClassList() {
    tabsState.value = 'asked'
    const classes = await $req.getData(Course.NOTE_LIST_TCLASS_TAB)
    tabsState.value = classes ? 'there' : 'missing'
    tabs.value = [ALL, ...(classes ?? []).map(({ id, className }) => ({ id, text: className }))]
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

  /** Loads the tabs again too if they are missing and nothing is listed, for example because the user was not logged in. */
  const retry = () => tabsState.value === 'missing' && !list.value.rows.value.length && !word.value ? getTClassList() : list.value.loadMore()

  void getTClassList()
  onReachBottom(() => list.value.rows.value.length > 0 && list.value.loadMore())

  return {
    tabs,
    tabIndex,
    tclassId,
    notes: computed(() => list.value.rows.value),
    total: computed(() => list.value.total.value),
    status: computed(() => tabsState.value === 'asked' ? 'load' : list.value.status.value),
    retry,
    changeExamClass,
    search,
    delNote,
  }
}
