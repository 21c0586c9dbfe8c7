import type { ExamPlan } from '@/api/practice'
import { daysUntil } from '@/features/practice/examDate'

export interface PlanView {
  /** Number of days until the exam; undefined if there is no date to count to. */
  days?: number
  /** Today's targets, for users with a plan. */
  targets?: { done: number, goal: number, unit: string }[]
}

/** Uses the exam date of the user's plan, or the date of the service if there is no plan. A plan is hidden after its exam. */
export function planView(reply: ExamPlan, now: number): PlanView {
  const { planId, examDate, sysExamDate, qcount = 0, qrate = 0, userAskCount = 0, userAskRightRate = 0 } = reply
  const date = planId ? examDate : sysExamDate
  const left = date ? daysUntil(date, now) : undefined
  if (!planId) return left && left > 0 ? { days: left } : {}
  if (left && left < 0) return {}

  return {
    days: left === undefined ? left : Math.max(0, left),
    targets: [{ done: userAskCount, goal: qcount, unit: '道' }, { done: userAskRightRate, goal: qrate, unit: '%' }],
  }
}
