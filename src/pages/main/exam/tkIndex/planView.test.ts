/*
 * Checks which date `planView` counts to, and when it hides the days or the targets, with a fixed
 * time as the present.
 */
import { expect, it } from 'vitest'
import { planView } from './planView'

/**
 * Months count from 0, so this is noon on 30 May 2027, and 1 June is 2 days away.
 */
const NOON = new Date(2027, 4, 30, 12).getTime()
/**
 * The service's date is always set here, so the last case proves that a plan without a date does
 * not fall back to it.
 */
const plan = (examDate?: string) => ({ planId: 1, examDate, sysExamDate: '2027-09-01', qcount: 20, qrate: 70 })

it.each([
  ['without a plan, counts the days until the date of the service', { sysExamDate: '2027-06-01' }, 2, false],
  ['without a plan, shows no days on the day of the exam', { sysExamDate: '2027-05-30' }, undefined, false],
  ['with a plan, counts the days until the date of the user', plan('2027-05-31'), 1, true],
  ['with a plan, shows 0 days on the day of the exam', plan('2027-05-30'), 0, true],
  ['with a plan, shows nothing after the exam', plan('2027-05-29'), undefined, false],
  ['with a plan without a date, shows only the targets', plan(), undefined, true],
])('%s', (_, reply, days, hasTargets) => {
  const view = planView(reply, NOON)
  expect([view.days, !!view.targets]).toEqual([days, hasTargets])
})
