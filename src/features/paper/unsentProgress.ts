import { Exam } from '@/api'
import type { TestSubmission } from '@/api/attempt'
import type { SetAnswer, SetPlace } from '@/api/sequence'
import { isUnanswered } from '@/composables/useRecord'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'

/** An answer that was given by itself, the place at which the user has left their set, or an attempt to be saved. */
type Step = SetAnswer | SetPlace | TestSubmission

const KEY = 'Exam.UNSENT_PROGRESS'

export const currentUser = () => $cache.getUserInfo()?.userId
const stepsOf = (suffix?: number) => $cache.getStorageSync<Step[]>(KEY, { suffix }) || []

function send(step: Step) {
  if ('answerList' in step) return $req.post(Exam.FINISHI_TEMP, step)
  return 'groupList' in step ? $req.post(Exam.FINISH_QUESTION, step) : $req.post(Exam.NEXT_QUESTION, step)
}

/** Never under another user's login. What the service refuses it will never take. */
async function sendAll(userId?: number): Promise<boolean> {
  while (stepsOf(userId).length && $cache.isLoginSync() && currentUser() === userId) {
    if (isUnanswered(await send(stepsOf(userId)[0]))) return false

    $cache.setStorageSync(KEY, stepsOf(userId).slice(1), { suffix: userId })
  }
  return true
}

const runs = new Map<number | undefined, Promise<boolean>>()

/** Sends what waits, in its order; who asks meanwhile joins in. False when something waits still. */
export function sendProgress(): Promise<boolean> {
  const userId = currentUser()
  const run = runs.get(userId) ?? sendAll(userId).finally(() => runs.delete(userId))
  runs.set(userId, run)
  return run
}

/** The phone keeps a step until the service has it, also through a lost connection and an ended app. */
export function reportProgress(step: Step, userId = currentUser()): Promise<boolean> {
  if (userId !== undefined) $cache.setStorageSync(KEY, [...stepsOf(userId), step], { suffix: userId })
  return sendProgress()
}

/** The answers of this attempt, or of any, have yet to reach the service. */
export const isUnsent = (testId?: number) =>
  stepsOf(currentUser()).some(step => 'answerList' in step && (testId === undefined || step.testId === testId))
