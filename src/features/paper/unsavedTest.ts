import type { TestSubmission } from '@/api/attempt'
import type { SheetQuestion } from '@/features/question/sheet'
import { vitalRecords } from '@/shell/vitalRecords'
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

const KEY = 'UNSAVED_TEST'

const read = () => vitalRecords.get<UnsavedTest>(KEY) || undefined
const forget = () => vitalRecords.set(KEY, '')

/** The answers of the test that the user is at. They outlive an app that ends: its page goes on with them. */
export const unsavedTest = {
  read,
  /** Where the phone has no room, the service saves each step, and the phone knows only which test it is. */
  keep(test: UnsavedTest) {
    const spare = { ...test, work: {}, submission: { ...test.submission, realTime: 0, answerList: [] } }
    if (!vitalRecords.set(KEY, test, spare)) void reportProgress(test.submission, test.userId)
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
