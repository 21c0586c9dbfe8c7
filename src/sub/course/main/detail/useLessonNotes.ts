import { reactive, watch } from 'vue'
import { Course } from '@/api'
import { useBusy } from '@/composables/useBusy'
import { useDraft } from '@/composables/useDraft'
import { useFetched } from '@/composables/useFetched'
import { submit } from '@/features/account/submit'
import { hideKeyboard } from '@/shell/keyboard'
import { $cache } from '@/utils/cache/userCache'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'
import type { CourseState } from './useCourse'
import type { Lessons } from './useLessons'

interface Draft {
  chapterId: number
  lessonName: string
  content: string
}

/** The notes on the current lesson or, if none has been played, on the course. A note that the user has begun keeps its lesson. */
export function useLessonNotes(
  course: Pick<CourseState, 'id' | 'record' | 'filedUnder'>,
  lessons: Pick<Lessons, 'current'>,
  isInSight: () => boolean,
) {
  const { model: list, status, load, clear } = useFetched(async () => {
    if (lessons.current) return $req.getData(Course.CHAPTE_RNOTES, { chapterId: lessons.current.id })

    const ofCourse = await $req.getData(Course.NOT_ELIST, { courseId: course.id, courseName: course.record?.name, pageNum: 1, pageSize: 50 })
    return ofCourse?.datas ?? null
  })
  const draft = useDraft<Draft | undefined>(() => `course${course.id}`, undefined)

  watch(() => lessons.current, (lesson) => {
    clear()
    if (lesson && draft.value && !draft.value.content.trim()) Object.assign(draft.value, { chapterId: lesson.id, lessonName: lesson.name })
  })
  watch([isInSight, () => lessons.current], () => isInSight() && load())

  function begin() {
    if (!lessons.current) return layer.info('请先选择小节观看')

    const { id, name } = lessons.current
    if ($cache.isLoginSync(true)) draft.value = { chapterId: id, lessonName: name, content: '' }
  }

  const { run: save, busy: isSaving } = useBusy(async () => {
    const { chapterId, content } = draft.value!
    if (content.trim()) {
      if (!await submit(Course.ADD_NOTE, { chapterId, content, tclassId: course.filedUnder }, { failure: '保存失败，请重试' })) return

      layer.info('添加笔记成功')
      void load()
    }
    hideKeyboard()
    draft.value = undefined
  })

  return reactive({ list, status, load, draft, begin, save, isSaving })
}

export type LessonNotes = ReturnType<typeof useLessonNotes>
