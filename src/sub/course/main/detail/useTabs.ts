/*
 * Keeps the user's choice of tab apart from the tab that is shown. `list` follows the course, the
 * playing lesson and a system parameter, and `current` and `index` are two writable views of the
 * same choice, checked against that list.
 */
import { computed, reactive, ref } from 'vue'
import { courseBrand } from '@/config/courseBrand'
import { usePage } from '@/shell/page'
import { appConfigHelper } from '@/utils/bus/comm/appConfigHelper'
import { $cache } from '@/utils/cache/userCache'
import type { CourseState } from './useCourse'
import type { Lessons } from './useLessons'

const TEXTS = { about: '课程介绍', lessons: '课程目录', notes: '本节笔记', materials: '学习资料', exercise: '课后习题' }

export type TabName = keyof typeof TEXTS

/** The tabs that the course has at the moment, and the current one. If the current tab disappears, the lessons are shown. */
export function useTabs(course: CourseState, lessons: Lessons) {
  const { chapterId, sourcePage } = usePage().query
  // A missing `chapterId` becomes NaN, which is not above 0, so the page then opens on the
  // introduction.
  const chosen = ref<TabName>(Number(chapterId) > 0 || sourcePage === 'StudyPath' ? 'lessons' : 'about')
  const hasStudyTabs = ref(false)

  if (courseBrand.hasStudyTabs) {
    // `String` turns an array and a comma-separated text into the same form. Comparing whole parts
    // keeps a sid of 1 from matching 12.
    void appConfigHelper.getSysParam().then(({ sids = [] }) =>
      hasStudyTabs.value = String(sids).split(',').includes(String($cache.getExamClass(true)?.sid)))
  }

  const list = computed(() => {
    const isOffered: Record<TabName, boolean> = {
      about: !course.isYkCourse,
      lessons: true,
      notes: course.hasBuy && !!lessons.current,
      materials: hasStudyTabs.value,
      exercise: hasStudyTabs.value,
    }
    // The tabs appear in the order of the keys in `TEXTS`.
    return (Object.keys(TEXTS) as TabName[]).filter(name => isOffered[name]).map(name => ({ name, text: TEXTS[name] }))
  })

  const current = computed({
    // `chosen` stays untouched when its tab disappears, so that tab is current again once it
    // returns.
    get: () => list.value.some(({ name }) => name === chosen.value) ? chosen.value : 'lessons',
    set: name => chosen.value = name,
  })
  const index = computed({
    get: () => list.value.findIndex(({ name }) => name === current.value),
    set: at => chosen.value = list.value[at].name,
  })

  return reactive({ list, current, index })
}
