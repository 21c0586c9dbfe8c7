import { expect, it } from 'vitest'
import { planView } from './planView'

const NOON = new Date(2027, 4, 30, 12).getTime()
const plan = (examDate?: string) => ({ planId: 1, examDate, sysExamDate: '2027-09-01', qcount: 20, qrate: 70 })

it.each([
  ['the service\'s date alone', { sysExamDate: '2027-06-01' }, 2, false],
  ['the service\'s date, today', { sysExamDate: '2027-05-30' }, undefined, false],
  ['the user\'s date before the service\'s', plan('2027-05-31'), 1, true],
  ['a plan on the day of its exam', plan('2027-05-30'), 0, true],
  ['a plan after its exam', plan('2027-05-29'), undefined, false],
  ['a plan without a date', plan(), undefined, true],
])('%s', (_, reply, days, hasTargets) => {
  const view = planView(reply, NOON)
  expect([view.days, !!view.targets]).toEqual([days, hasTargets])
})
