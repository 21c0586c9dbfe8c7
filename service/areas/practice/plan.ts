import { and, eq, gte } from 'drizzle-orm'
import { Exam } from '@/api'
import { examOf } from '../../content/catalogue'
import type { Exam as HeldExam } from '../../content/exams'
import { answer, refuse } from '../../http/answer'
import { answersIn, figuresOf } from '../paper/log'
import { answers } from '../paper/tables'
import { examPlans } from './tables'

const lastMidnight = () => new Date().setHours(0, 0, 0, 0)

/** This year's, until its day is over. */
export function nextExamDate({ examDay: { month, day } }: HeldExam): string {
  const year = new Date().getFullYear()
  const isOver = new Date(year, month - 1, day).getTime() < lastMidnight()
  return [isOver ? year + 1 : year, month, day].map(part => String(part).padStart(2, '0')).join('-')
}

answer(Exam.GET_USER_EXAM_PLAN, ({ examId, subjectId }, { user: { uid }, db }) => {
  const exam = examOf(examId) ?? refuse('NO_EXAM', '该考试不存在')
  const plan = db.select().from(examPlans).where(and(eq(examPlans.uid, uid), eq(examPlans.subjectId, subjectId))).get()
  const today = figuresOf(db.select({ isRight: answers.isRight }).from(answers)
    .where(and(answersIn({ uid, tclassId: subjectId }), gte(answers.addTime, lastMidnight())))
    .all())
  return {
    examId: exam.id,
    sysExamDate: nextExamDate(exam),
    ...plan && { planId: plan.id, examDate: plan.examDate, qcount: plan.qcount, qrate: plan.qrate },
    userAskCount: today.count,
    userAskRightRate: today.rightRate,
  }
})
