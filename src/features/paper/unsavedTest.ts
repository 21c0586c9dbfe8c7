import type { SheetQuestion } from '@/features/question/sheet'
import { $cache } from '@/utils/cache/userCache'

/** What the user has done to a question. */
type Work = Pick<SheetQuestion, 'answer' | 'hasAnswer' | 'isMark' | 'result'>

interface UnsavedTest {
  /** Names the paper and the way in which it is sat. */
  sitting: string
  testId: number
  /** By question id. */
  work: Record<number, Work>
}

const KEY = 'Exam.UNSAVED_TEST'

/**
 * The answers of a test that the user has not left yet. A phone may end an app that it hides; they outlive that.
 * They belong to the attempt, not to the login, which may just have expired: the service opens it for its owner alone.
 */
export const unsavedTest = {
  read: () => $cache.getStorageSync<UnsavedTest>(KEY) || undefined,
  keep: (test: UnsavedTest) => $cache.setStorageSync(KEY, test),
  forget: () => $cache.setStorageSync(KEY, ''),
}
