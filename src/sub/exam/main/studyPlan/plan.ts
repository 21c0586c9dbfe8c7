import type { ExamPlan, PlanDraft } from '@/api/practice'
import { daysUntil } from '@/features/practice/examDate'
import { time } from '@/utils/comm/core/time'

/** What the user chooses; empty or 0 until they have. */
export type Plan = Pick<PlanDraft, 'examDate' | 'studyTime' | 'qcount' | 'qrate'>

export const NO_PLAN: Plan = { examDate: '', studyTime: '', qcount: 0, qrate: 0 }

const YEAR = 365

/** Without a plan of the user's own the service's date is proposed. A plan whose exam is over is none. */
export function planOf({ planId, examDate, sysExamDate, studyTime, qcount, qrate }: ExamPlan, now: number): Plan {
  const date = time.formatTime(planId ? examDate : sysExamDate, 'Y-M-D')
  if (date && daysUntil(date, now) < 0) return NO_PLAN
  return { examDate: date, studyTime: (planId && studyTime) || '', qcount: qcount ?? 0, qrate: qrate ?? 0 }
}

/** For `showFirstError`. */
export const gapsOf = ({ examDate, studyTime, qcount, qrate }: Plan): [boolean, string][] => [
  [!examDate, '请选择考试时间'],
  [!studyTime, '请选择每日学习时间'],
  [!qcount, '请选择刷题量目标'],
  [!qrate, '请选择刷题正确率目标'],
]

/** How long it is until the exam, and what it takes to get through the whole bank by then. */
export function adviceFor(days: number, questionCount: number): string {
  const left = `距离考试${days >= YEAR ? '还' : '只'}有${days}天`
  return days > 0 && questionCount > 0 ? `${left}，推荐每天至少刷${Math.ceil(questionCount / days)}道题` : left
}
