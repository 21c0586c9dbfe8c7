import type { TestSubmission } from '@/api/attempt'
import type { SheetQuestion } from '@/features/question/sheet'
import { $cache } from '@/utils/cache/userCache'
import { reportProgress, sendProgress } from './unsentProgress'

/** What the user has done to a question. */
type Work = Pick<SheetQuestion, 'answer' | 'hasAnswer' | 'isMark' | 'result'>

interface UnsavedTest {
  /** Names the paper and the way in which it is sat. */
  sitting: string
  /** Whose it is: their login may just have expired. */
  userId?: number
  /** By question id. */
  work: Record<number, Work>
  /** The same as the service takes it. */
  submission: TestSubmission
}

const KEY = 'Exam.UNSAVED_TEST'

const read = () => $cache.getStorageSync<UnsavedTest>(KEY) || undefined
const forget = () => $cache.setStorageSync(KEY, '')

/** The answers of the test that the user is at. They outlive an app that ends: its page goes on with them. */
export const unsavedTest = {
  read,
  keep: (test: UnsavedTest) => $cache.setStorageSync(KEY, test),
  forget,

  /** The user has gone elsewhere without a word: the service saves the attempt, once it can be reached. */
  save() {
    const test = read()
    forget()
    return test ? reportProgress(test.submission, test.userId) : sendProgress()
  },
}
