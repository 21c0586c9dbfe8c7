import type { ExamPlan, PlanDraft } from '@/api/practice'
import { daysUntil } from '@/features/practice/examDate'
import { time } from '@/utils/comm/core/time'

/** The user's choices. A field is empty or 0 until the user has chosen a value. */
export type Plan = Pick<PlanDraft, 'examDate' | 'studyTime' | 'qcount' | 'qrate'>

export const NO_PLAN: Plan = { examDate: '', studyTime: '', qcount: 0, qrate: 0 }

const YEAR = 365

/** The plan that the page shows at first. Users without a plan get the service's exam date. A plan whose exam is over is ignored. */
export function planOf({ planId, examDate, sysExamDate, studyTime, qcount, qrate }: ExamPlan, now: number): Plan {
  const date = time.formatTime(planId ? examDate : sysExamDate, 'Y-M-D')
  if (date && daysUntil(date, now) < 0) return NO_PLAN
  return { examDate: date, studyTime: (planId && studyTime) || '', qcount: qcount ?? 0, qrate: qrate ?? 0 }
}

/** The messages for missing fields, as `showFirstError` takes them. */
export const gapsOf = ({ examDate, studyTime, qcount, qrate }: Plan): [boolean, string][] => [
  [!examDate, '请选择考试时间'],
  [!studyTime, '请选择每日学习时间'],
  [!qcount, '请选择刷题量目标'],
  [!qrate, '请选择刷题正确率目标'],
]

/** Tells the days until the exam, and how many questions a day are needed to finish the whole bank. */
export function adviceFor(days: number, questionCount: number): string {
  const left = `距离考试${days >= YEAR ? '还' : '只'}有${days}天`
  return days > 0 && questionCount > 0 ? `${left}，推荐每天至少刷${Math.ceil(questionCount / days)}道题` : left
}
