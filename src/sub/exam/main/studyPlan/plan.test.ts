/*
 * Checks the advice text and the first plan of the study plan page against a fixed time, so that
 * the results do not depend on the day of the run.
 */
import { expect, it } from 'vitest'
import { daysUntil } from '@/features/practice/examDate'
import { adviceFor, NO_PLAN, planOf } from './plan'

/**
 * Months count from 0, so this is 10 May 2027. At 15:30, 11 May must still be 1 whole day away.
 */
const NOW = new Date(2027, 4, 10, 15, 30).getTime()

// 101 questions in 10 days are 10.1 a day, rounded up to 11.
it.each([
  ['2027-05-10', 101, '距离考试只有0天'],
  ['2027-05-11', 101, '距离考试只有1天，推荐每天至少刷101道题'],
  ['2027-05-20', 101, '距离考试只有10天，推荐每天至少刷11道题'],
  ['2027-05-20', 0, '距离考试只有10天'],
  ['2027-5-20', 101, '距离考试只有10天，推荐每天至少刷11道题'],
  ['2028-05-09', 101, '距离考试还有365天，推荐每天至少刷1道题'],
])('gives advice for an exam on %s and a bank with %i questions', (date, questions, advice) => {
  expect(adviceFor(daysUntil(date, NOW), questions)).toBe(advice)
})

/**
 * The exam is on the day of `NOW`, so 0 days are left and the plan still counts.
 */
const saved = { examDate: '2027-05-10', studyTime: '07:30', qcount: 20, qrate: 70 }

it.each([
  ['the user\'s own plan, not the official date', { planId: 1, sysExamDate: '2027-06-01', ...saved }, saved],
  ['the official date if there is no plan', { sysExamDate: '2027-06-01', studyTime: '07:30' }, { ...NO_PLAN, examDate: '2027-06-01' }],
  ['a date without leading zeros', { sysExamDate: '2027-6-1' }, { ...NO_PLAN, examDate: '2027-06-01' }],
  ['nothing from a plan whose exam is over', { planId: 1, ...saved, examDate: '2027-05-09' }, NO_PLAN],
])('takes %s', (_, reply, plan) => {
  expect(planOf(reply, NOW)).toEqual(plan)
})
