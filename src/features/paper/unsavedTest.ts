import type { TestSubmission } from '@/api/attempt'
import type { SheetQuestion } from '@/features/question/sheet'
import { $cache } from '@/utils/cache/userCache'
import { reportProgress, sendProgress } from './unsentProgress'

/** The user's answer to a question, its result, and whether the user has marked the question. */
type Work = Pick<SheetQuestion, 'answer' | 'hasAnswer' | 'isMark' | 'result'>

interface UnsavedTest {
  /** Identifies the paper and the test mode. */
  sitting: string
  /** The user who takes the test. Stored because the login may expire during the test. */
  userId?: number
  /** The answers by question id. */
  work: Record<number, Work>
  /** The same answers in the form of a request to the service. */
  submission: TestSubmission
}

const KEY = 'Exam.UNSAVED_TEST'

const read = () => $cache.getStorageSync<UnsavedTest>(KEY) || undefined
const forget = () => $cache.setStorageSync(KEY, '')

/** The answers of the current test, stored on the phone. If the app is closed during the test, the test page loads them again. */
export const unsavedTest = {
  read,
  keep: (test: UnsavedTest) => $cache.setStorageSync(KEY, test),
  forget,

  /** Called when the user has left a test without ending it: sends the answers now, or as soon as this is possible. */
  save() {
    const test = read()
    forget()
    return test ? reportProgress(test.submission, test.userId) : sendProgress()
  },
}
