import type { ExamPlan } from '@/api/practice'
import { daysUntil } from '@/features/practice/examDate'

export interface PlanView {
  /** Until the exam; missing where there is nothing to count down to. */
  days?: number
  /** Today's, for a user with a plan. */
  targets?: { done: number, goal: number, unit: string }[]
}

/** The user's own date goes before the service's. A plan ends on the day after its exam. */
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
