/*
 * Stores one study plan per user and subject, and sends it together with the date of the next exam
 * and the user's figures for today. The request also works without a stored plan and then leaves
 * the plan's fields out. A draft is checked field by field before it is stored, and the insert
 * turns into an update if the user already has a plan for the subject. Dates are compared with the
 * last midnight in the server's local time, so the current day still counts as open.
 */
import { and, eq, gte } from 'drizzle-orm'
import { Exam } from '@/api'
import type { PlanDraft } from '@/api/practice'
import { examOf } from '../../content/catalogue'
import type { Exam as HeldExam } from '../../content/exams'
import type { Db } from '../../database/connection'
import { answer, refuse } from '../../http/answer'
import type { Somebody } from '../account/tables'
import { answersIn, figuresOf } from '../paper/log'
import { answers } from '../paper/tables'
import { examPlans } from './tables'

const lastMidnight = () => new Date().setHours(0, 0, 0, 0)

/** The date of the next exam: this year's until that day is over, then next year's. */
export function nextExamDate({ examDay: { month, day } }: HeldExam): string {
  const year = new Date().getFullYear()
  // On the exam day both sides are the same midnight, so the year changes only on the day after.
  const isOver = new Date(year, month - 1, day).getTime() < lastMidnight()
  // Month and day are padded: 2031, 3 and 7 become 2031-03-07, the form that flawOf demands.
  return [isOver ? year + 1 : year, month, day].map(part => String(part).padStart(2, '0')).join('-')
}

const planOf = ({ uid }: Somebody, subjectId: number) => and(eq(examPlans.uid, uid), eq(examPlans.subjectId, subjectId))

export const isReminded = (person: Somebody, subjectId: number, db: Db) =>
  !!db.select().from(examPlans).where(planOf(person, subjectId)).get()?.isReminded

answer(Exam.GET_USER_EXAM_PLAN, ({ examId, subjectId }, { user: { uid }, db }) => {
  const exam = examOf(examId) ?? refuse('NO_EXAM', '该考试不存在')
  const plan = db.select().from(examPlans).where(planOf({ uid }, subjectId)).get()
  const today = figuresOf(db.select({ isRight: answers.isRight }).from(answers)
    .where(and(answersIn({ uid, tclassId: subjectId }), gte(answers.addTime, lastMidnight())))
    .all())
  return {
    examId: exam.id,
    sysExamDate: nextExamDate(exam),
    ...plan && { planId: plan.id, examDate: plan.examDate, qcount: plan.qcount, qrate: plan.qrate },
    ...plan && { studyTime: plan.studyTime, studyTimeSubscribe: Number(plan.isReminded) },
    userAskCount: today.count,
    userAskRightRate: today.rightRate,
  }
})

const MOST_QUESTIONS = 999_999

const isCount = (value: number, most: number) => Number.isInteger(value) && value > 0 && value <= most

/** The reason why a plan cannot be stored. Undefined for a valid plan. */
function flawOf({ examDate, studyTime, qcount, qrate }: PlanDraft): string | undefined {
  if (!/^\d{4}-\d\d-\d\d$/.test(examDate)) return '请选择考试时间'
  // Without a zone the text is read as local time, like lastMidnight. A date such as 2031-13-01
  // parses to NaN, which fails the comparison and is therefore refused too.
  if (!(Date.parse(`${examDate}T00:00`) >= lastMidnight())) return '考试时间已过，请重新选择'
  if (!/^([01]\d|2[0-3]):[0-5]\d$/.test(studyTime)) return '请选择每日学习时间'
  if (!isCount(qcount, MOST_QUESTIONS)) return '请选择刷题量目标'
  return isCount(qrate, 100) ? undefined : '请选择刷题正确率目标'
}

/** Stores a plan. The reminder can always be switched off, also when the exam is over. */
answer(Exam.SAVE_EXAM_PLAN, (draft, { user, db }) => {
  const { subjectId, examDate, studyTime, qcount, qrate, isSubscribe } = draft
  if (!examOf(subjectId)) refuse('NO_EXAM', '请先选择考试科目')

  const flaw = flawOf(draft)
  if (flaw) {
    // Matches only a plan whose reminder is on. If there is none, the update returns no row and
    // the flaw is reported after all.
    const reminded = and(planOf(user, subjectId), eq(examPlans.isReminded, true))
    const silenced = isSubscribe ? undefined : db.update(examPlans).set({ isReminded: false }).where(reminded).returning().get()
    return silenced?.id ?? refuse('PARAM_ERROR', flaw)
  }

  const plan = { examDate, studyTime, qcount, qrate, isReminded: !!isSubscribe }
  return db.insert(examPlans).values({ uid: user.uid, subjectId, ...plan })
    .onConflictDoUpdate({ target: [examPlans.uid, examPlans.subjectId], set: plan })
    .returning().get().id
})
