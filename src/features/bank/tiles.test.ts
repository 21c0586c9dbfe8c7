/*
 * Checks the order of the tiles and the line below their names.
 */
import { expect, it } from 'vitest'
import { subLine, tilesOf } from './tiles'

it('puts free modes first, then modes that are free for a limited time, and leaves out modes without a menu entry', () => {
  const modes = [
    { code: 'paid', free: false, limit: false },
    { code: 'limited', free: false, limit: true },
    { code: 'unknown', free: true, limit: false },
    { code: 'free', free: true, limit: false },
    { code: 'paid too', free: false, limit: false },
  ]
  // The menu has another order than the modes, to show that modes of equal rank keep the order of
  // `modes`.
  const menu = ['paid too', 'free', 'limited', 'paid'].map(icon => ({ icon }))
  expect(tilesOf(modes, menu).map(({ icon }) => icon)).toEqual(['free', 'limited', 'paid', 'paid too'])
})

// Without counts, or with a total of 0, the description appears. The user's figure is capped at
// the total: 250 of 200 becomes 200/200.
it.each([
  ['ctj', {}, '0题'],
  ['ctj', undefined, '说明'],
  ['lnzt', { zcounts: 4 }, '4套'],
  ['lnzt', { zcounts: 0 }, '说明'],
  ['znct', { aiCount: 250, xcounts: 200 }, '200/200'],
  ['znct', { aiCount: 250 }, '说明'],
  ['kdlx', { lcounts: 30 }, '0/30'],
  ['mryl', { signCount: 3 }, '说明'],
])('shows the tile %s with the counts %j as "%s"', (icon, counts, line) => {
  const { figure = '', rest } = subLine({ icon, desc: '说明' }, counts)
  expect(`${figure}${rest}`).toBe(line)
})
