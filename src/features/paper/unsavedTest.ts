import type { TestSubmission } from '@/api/attempt'
import type { SheetQuestion } from '@/features/question/sheet'
import { vitalRecords } from '@/shell/vitalRecords'
import { currentUser, reportProgress, sendProgress } from './unsentProgress'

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

const KEY = 'UNSAVED_TEST'

const read = () => vitalRecords.get<UnsavedTest>(KEY) || undefined
const forget = () => vitalRecords.set(KEY, '')

/** The answers of the test that the user is at. They outlive an app that ends: its page goes on with them. */
export const unsavedTest = {
  read,
  /** Where the phone has no room, the service saves each step. The phone then knows only which test it is: older answers would undo it. */
  async keep(test: UnsavedTest) {
    if (vitalRecords.set(KEY, test)) return

    const { submission, userId } = test
    const isSent = await reportProgress(submission, userId) && currentUser() === userId
    if (isSent && read()?.submission.testId === submission.testId) {
      vitalRecords.set(KEY, { ...test, work: {}, submission: { ...submission, realTime: 0, answerList: [] } })
    }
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
