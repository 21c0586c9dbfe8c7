import { ref, watch } from 'vue'
import { $cache } from '@/utils/cache/userCache'

/** How questions are read on this phone, whoever is logged in. */
export interface ExamSet {
  currentFont: 'small' | 'mid' | 'large'
  currentColor: 'light' | 'night' | 'eyecare'
  /** Follows `currentColor`. */
  coll_night: boolean
  isAutoNext: boolean
  /** 0: never changed; 1: the panel opens by itself; 2: it doesn't. */
  isShowSet: 0 | 1 | 2
}

export const PLAIN_SET: ExamSet = { currentFont: 'mid', currentColor: 'light', coll_night: false, isAutoNext: false, isShowSet: 0 }

export const NEVER_OFFERED = 2

/** The stored settings; each change is stored at once. */
export function useExamSet() {
  const settings = ref<ExamSet>({ ...PLAIN_SET, ...$cache.getStorageSync<Partial<ExamSet>>('Exam.EXAM_TEST_SET') || {} })
  watch(settings, changed => $cache.setStorageSync('Exam.EXAM_TEST_SET', changed), { immediate: true, flush: 'sync' })
  return settings
}
