import { ref, watch } from 'vue'
import { $cache } from '@/utils/cache/userCache'

/** The settings for reading questions on this phone. All users of the phone share them. */
export interface ExamSet {
  currentFont: 'small' | 'mid' | 'large'
  currentColor: 'light' | 'night' | 'eyecare'
  /** Whether `currentColor` is "night". */
  coll_night: boolean
  isAutoNext: boolean
  /** 0: never changed. 1: the panel opens automatically. 2: it does not. */
  isShowSet: 0 | 1 | 2
}

export const PLAIN_SET: ExamSet = { currentFont: 'mid', currentColor: 'light', coll_night: false, isAutoNext: false, isShowSet: 0 }

export const NEVER_OFFERED = 2

/** The settings from the phone's storage. Each change is stored at once. */
export function useExamSet() {
  const settings = ref<ExamSet>({ ...PLAIN_SET, ...$cache.getStorageSync<Partial<ExamSet>>('Exam.EXAM_TEST_SET') || {} })
  watch(settings, changed => $cache.setStorageSync('Exam.EXAM_TEST_SET', changed), { immediate: true, flush: 'sync' })
  return settings
}
