/*
 * Checks which purchases make a user a member of subject 1011 in exam 101, and which end date
 * counts.
 */
import { expect, it } from 'vitest'
import { membershipOf } from './membership'

const until = (year?: number) => year ? { date: { year, month: 6, day: 1 }, time: { hour: 8, minute: 0, second: 0 } } : undefined
/**
 * This path splits at "-" into five parts, that of an exam into four. That is how a subject whose
 * id happens to be 101 is told from the exam.
 */
const subject = (year?: number) => ({ tclassId: 1011, tclassPath: '-10-101-1011-', endTime: until(year) })
const exam = (year?: number) => ({ tclassId: 101, tclassPath: '-10-101-', endTime: until(year) })

// A purchase without an end date beats any date, so the result is empty.
it.each([
  ['another subject', [{ ...subject(2027), tclassId: 1012 }], false, ''],
  ['a subject that has the exam\'s id', [{ ...subject(2027), tclassId: 101 }], false, ''],
  ['the subject', [subject(2027)], true, '2027-06-01'],
  ['the exam', [exam(2028)], true, '2028-06-01'],
  ['both, and the exam lasts longer', [subject(2027), exam(2028)], true, '2028-06-01'],
  ['both, and the subject lasts longer', [exam(2028), subject(2029)], true, '2029-06-01'],
  ['the subject with no end date', [subject(), exam(2028)], true, ''],
  ['the subject twice', [subject(2027), subject(2028)], true, '2028-06-01'],
])('finds the membership of a user who has bought %s', (_, banks, isMember, endDate) => {
  expect(membershipOf(banks, { sid: 101, tid: 1011 })).toEqual({ isMember, endDate })
})
