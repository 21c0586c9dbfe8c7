import type { TestSubmission } from '@/api/attempt'
import { $cache } from '@/utils/cache/userCache'
import type { Work } from './submitTest'
import { currentUser, reportProgress, sendProgress } from './unsentProgress'

interface UnsavedTest {
  /** Identifies the paper and the test mode. */
  sitting: string
  userId?: number
  work: Work
  submission: TestSubmission
}

const KEY = 'Exam.UNSAVED_TEST'

const read = () => $cache.getStorageSync<UnsavedTest>(KEY) || undefined
const forget = () => $cache.setStorageSync(KEY, '')

/** The user who takes the test. After an expired login, another user may be logged in. */
const owner = () => read()?.userId || currentUser()

/** The current test with the changes of this phone. If the app is closed during the test, the test page loads them again. */
export const unsavedTest = {
  read,
  owner,
  keep: (test: Omit<UnsavedTest, 'userId'>) => $cache.setStorageSync(KEY, { ...test, userId: owner() }),
  forget,

  /** Called when the user has left a test without ending it: sends the answers now, or as soon as this is possible. */
  save() {
    const test = read()
    forget()
    const hasChanged = test && Object.keys(test.work).length > 0
    return hasChanged ? reportProgress({ ...test.submission, work: test.work }, test.userId) : sendProgress()
  },
}
