import { shallowRef } from 'vue'
import { $cache } from '@/utils/cache/userCache'

/** When each pinned subject was pinned, by its id. */
type Pins = Record<number, number>

/** The subjects of an exam that the user keeps on top, on this phone. */
export function usePins(examId: number) {
  const pins = shallowRef($cache.getStorageSync<Pins>('Exam.EXAM_SUBJECT_SORT', { suffix: examId }) || {})

  const isPinned = (id: number) => id in pins.value

  function togglePin(id: number) {
    const { [id]: pinnedAt, ...others } = pins.value
    pins.value = pinnedAt ? others : { ...others, [id]: Date.now() }
    $cache.setStorageSync('Exam.EXAM_SUBJECT_SORT', pins.value, { suffix: examId })
  }

  /** The latest pin first; the rest stays in its order. */
  const pinnedFirst = <Row extends { id: number }>(rows: Row[]) =>
    rows.toSorted((one, other) => (pins.value[other.id] ?? 0) - (pins.value[one.id] ?? 0))

  return { isPinned, togglePin, pinnedFirst }
}
