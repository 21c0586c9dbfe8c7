import { flushPromises } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import { nextTick, reactive, ref } from 'vue'
import { Course } from '@/api'
import type { ChapterNode } from '@/api/course'
import { $cache } from '@/utils/cache/userCache'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'
import { useLessonNotes } from './useLessonNotes'

const COURSE = { id: 7, record: { id: 7, name: '精讲班' }, filedUnder: 1011 }

afterEach(() => vi.restoreAllMocks())

it('shows the notes of the whole course while no lesson plays, and asks the user to choose a lesson before writing a note', async () => {
  const getData = vi.spyOn($req, 'getData').mockResolvedValue({ datas: [{ id: 5 }] })
  const info = vi.spyOn(layer, 'info').mockReturnValue()
  const isInSight = ref(false)
  const notes = useLessonNotes(COURSE, { current: undefined }, () => isInSight.value)

  isInSight.value = true
  await flushPromises()
  notes.begin()

  expect(getData).toHaveBeenCalledExactlyOnceWith(Course.NOTE_LIST, { courseId: 7, courseName: '精讲班', pageNum: 1, pageSize: 50 })
  expect([notes.list, notes.draft]).toEqual([[{ id: 5 }], undefined])
  expect(info).toHaveBeenCalledWith('请先选择小节观看')
})

it.each([
  ['under the current lesson, if the note was still empty when the lesson changed', '', 12],
  ['under its first lesson, if the user had already begun to write', '左拖后', 11],
])('saves a note %s', async (_, begun, chapterId) => {
  vi.spyOn($cache, 'isLoginSync').mockReturnValue(true)
  const post = vi.spyOn($req, 'post').mockResolvedValue({ resultCode: 'SUCCESS', resultMsg: '' })
  const lessons = reactive<{ current: ChapterNode | undefined }>({ current: { id: 11, name: '第一讲' } })
  const notes = useLessonNotes(COURSE, lessons, () => false)

  notes.begin()
  notes.draft!.content = begun
  lessons.current = { id: 12, name: '第二讲' }
  await nextTick()
  notes.draft!.content += '右超前'
  await notes.save()

  expect(post).toHaveBeenCalledWith(Course.ADD_NOTE, { chapterId, content: `${begun}右超前`, tclassId: 1011 })
})
