/*
 * Checks the choice between regional and overall figures, and their limits.
 */
import { expect, it } from 'vitest'
import { studyOf } from './study'

/**
 * Overall, 12 done is cut to 10 and 120 percent to 100. Beijing has 4 done, so 6 stay open.
 */
const study = { xcounts: 10, qcount: 12, rightRate: 120, studyDays: 3, provinceStudy: { beijing: { qcount: 4 } } }
const capped = { done: 10, open: 0, rightRate: 100, studyDays: 3 }

it.each([
  [{ code: 'beijing', isShow: true }, { done: 4, open: 6, rightRate: 0, studyDays: 0 }],
  [{ code: 'beijing', isShow: false }, capped],
  [{ code: 'jiangsu', isShow: true }, capped],
])('shows the right figures for the region %j', (province, shown) => {
  expect(studyOf(study, province)).toEqual(shown)
})
