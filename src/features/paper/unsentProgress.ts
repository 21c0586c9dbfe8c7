import { Exam } from '@/api'
import type { SetAnswer, SetPlace } from '@/api/sequence'
import { isUnanswered } from '@/composables/useRecord'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import type { TestProgress } from './submitTest'
import { submitTest } from './submitTest'

/** The answer to a single question, the question at which the user stopped practising a set, or an attempt to save. */
type Step = SetAnswer | SetPlace | TestProgress

const KEY = 'Exam.UNSENT_PROGRESS'

export const currentUser = () => $cache.getUserInfo()?.userId
const stepsOf = (suffix?: number) => $cache.getStorageSync<Step[]>(KEY, { suffix }) || []

function send(step: Step) {
  if ('work' in step) return submitTest(Exam.FINISHI_TEMP, step)
  return 'groupList' in step ? $req.post(Exam.FINISH_QUESTION, step) : $req.post(Exam.NEXT_QUESTION, step)
}

/** Stops when the user logs out. A step that the service refuses is removed, because it would be refused again. */
async function sendAll(userId?: number): Promise<boolean> {
  while (stepsOf(userId).length && $cache.isLoginSync() && currentUser() === userId) {
    if (isUnanswered(await send(stepsOf(userId)[0]))) return false

    $cache.setStorageSync(KEY, stepsOf(userId).slice(1), { suffix: userId })
  }
  return true
}

const runs = new Map<number | undefined, Promise<boolean>>()

/** Sends all stored steps in their order. Calls made meanwhile wait for the same run. Returns false if steps are left. */
export function sendProgress(): Promise<boolean> {
  const userId = currentUser()
  const run = runs.get(userId) ?? sendAll(userId).finally(() => runs.delete(userId))
  runs.set(userId, run)
  return run
}

/**
 * Sends a step. It is stored on the phone until the service has received it, even if the app is closed meanwhile.
 * Returns false if steps of the user are left.
 */
export async function reportProgress(step: Step, userId = currentUser()): Promise<boolean> {
  // the latest answers of a test replace waiting ones, but not the first step, which may be on its way
  const isOutdated = (waiting: Step) => 'work' in waiting && 'work' in step && waiting.testId === step.testId
  const others = stepsOf(userId).filter((waiting, at) => at === 0 || !isOutdated(waiting))
  if (userId !== undefined) $cache.setStorageSync(KEY, [...others, step], { suffix: userId })
  return await sendProgress() && currentUser() === userId
}

/** Whether answers still have to be sent: of one test, or of any test when no `testId` is given. */
export const isUnsent = (testId?: number) =>
  stepsOf(currentUser()).some(step => 'work' in step && (testId === undefined || step.testId === testId))
