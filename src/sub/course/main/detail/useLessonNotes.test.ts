import { flushPromises } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import { ref } from 'vue'
import { Course } from '@/api'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'
import { useLessonNotes } from './useLessonNotes'

afterEach(() => vi.restoreAllMocks())

it('shows the notes of the whole course while no lesson plays, and asks for a lesson before one is written', async () => {
  const getData = vi.spyOn($req, 'getData').mockResolvedValue({ datas: [{ id: 5 }] })
  const info = vi.spyOn(layer, 'info').mockReturnValue()
  const isInSight = ref(false)
  const notes = useLessonNotes({ id: 7, record: { id: 7, name: '精讲班' }, filedUnder: 1011 }, { current: undefined }, () => isInSight.value)

  isInSight.value = true
  await flushPromises()
  notes.begin()

  expect(getData).toHaveBeenCalledExactlyOnceWith(Course.NOTE_LIST, { courseId: 7, courseName: '精讲班', pageNum: 1, pageSize: 50 })
  expect([notes.list, notes.draft]).toEqual([[{ id: 5 }], undefined])
  expect(info).toHaveBeenCalledWith('请先选择小节观看')
})
