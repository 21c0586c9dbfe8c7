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
  /** Where the phone has no room, the service saves each step, and the phone knows only which test it is: an older copy would undo them. */
  keep(test: UnsavedTest) {
    if ($cache.setStorageSync(KEY, test)) return

    $cache.setStorageSync(KEY, { ...test, work: {}, submission: { testId: test.submission.testId, realTime: 0, answerList: [] } })
    void reportProgress(test.submission, test.userId)
  },
  forget,

  /** The user has gone elsewhere without a word: the service saves the attempt, once it can be reached. */
  async save() {
    const test = read()
    const sent = test?.submission.answerList.length ? reportProgress(test.submission, test.userId) : sendProgress()
    forget()
    await sent
  },
}
