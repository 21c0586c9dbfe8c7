import { shallowRef } from 'vue'
import { $cache } from '@/utils/cache/userCache'

/** The time at which each pinned subject was pinned, by the subject's id. */
type Pins = Record<number, number>

/** The subjects of an exam that the user has pinned to the top of the list. They are stored on the phone. */
export function usePins(examId: number) {
  const pins = shallowRef($cache.getStorageSync<Pins>('Exam.EXAM_SUBJECT_SORT', { suffix: examId }) || {})

  const isPinned = (id: number) => id in pins.value

  function togglePin(id: number) {
    const { [id]: pinnedAt, ...others } = pins.value
    pins.value = pinnedAt ? others : { ...others, [id]: Date.now() }
    $cache.setStorageSync('Exam.EXAM_SUBJECT_SORT', pins.value, { suffix: examId })
  }

  /** Puts the pinned subjects first, beginning with the latest pin. The other subjects keep their order. */
  const pinnedFirst = <Row extends { id: number }>(rows: Row[]) =>
    rows.toSorted((one, other) => (pins.value[other.id] ?? 0) - (pins.value[one.id] ?? 0))

  return { isPinned, togglePin, pinnedFirst }
}
