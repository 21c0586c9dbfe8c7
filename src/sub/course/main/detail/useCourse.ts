import { computed, reactive, ref } from 'vue'
import { Course } from '@/api'
import { SUB_ACCOUNT } from '@/api/course'
import { useFetched } from '@/composables/useFetched'
import { useRecord } from '@/composables/useRecord'
import { courseBrand } from '@/config/courseBrand'
import { isFree } from '@/features/course/courseView'
import { onShow, usePage } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'

const VISIT = 50585

/** The course of the page with its chapters, and whether the user has bought it. */
export function useCourse() {
  const { query } = usePage()
  const id = Number(query.ids || query.id) || 0

  const { model: detail, status, refusal, load, bringUpToDate } = useRecord(() => $req.post(Course.DETAIL, { id }))
  const { model: chapters, status: chaptersStatus, load: loadChapters } = useFetched(() => $req.getData(Course.CHAPTER_LIST, { courseId: id }))

  const record = computed(() => detail.value?.course)
  /** A free course counts as bought. */
  const hasBuy = computed(() => !!record.value && (isFree(record.value) || !!detail.value!.isBuy))
  const hasWeChat = ref(false)

  /** Ids of the course's category, exam and subject, as far as the service names them. */
  const classIds = computed(() => (record.value?.tclassPaths ?? '').split(',')[0].split('-').filter(Boolean).map(Number))

  async function loadDetail() {
    if (await load() && courseBrand.promotesCourses) $req.addAction({ module: VISIT, dataId: id, textValue1: record.value?.name })
  }

  let login: string | undefined

  /** Loads what may have changed since the last visit: the user may have logged in, or bought the course on another page. */
  function refresh() {
    const token = $cache.getUserInfo()?.token
    const isAnother = token !== login
    login = token
    if (isAnother) hasWeChat.value = false

    if (isAnother || !hasBuy.value) void loadDetail()
    if (isAnother || !chapters.value?.length) void loadChapters()
    if (token && !hasWeChat.value) void $req.getData(Course.GET_IS_ADD_KEFU_WEIXIN).then(flag => hasWeChat.value = flag === 'Y')
  }
  onShow(refresh)

  return reactive({
    id,
    detail,
    record,
    status,
    refusal,
    bringUpToDate,
    chapters,
    chaptersStatus,
    hasBuy,
    hasWeChat,
    classIds,
    /** Whether the course is sold only in study packages. */
    isYkCourse: computed(() => record.value?.platId === SUB_ACCOUNT),
    /** Id of the subject under which notes and the collected course are stored. `undefined` leaves the choice to the service. */
    filedUnder: computed(() => query.sourcePage ? undefined : classIds.value[2] || query.tclassId || $cache.getExamClass(true)?.tid || 0),
    refresh,
  })
}

export type CourseState = ReturnType<typeof useCourse>
