/*
 * Checks which layers `differencesOf` picks and in what order, using a table whose values name
 * their own layer.
 */
import { expect, it } from 'vitest'
import { differencesOf } from './brandRule'

const DIFFERENCES = {
  sites: { 1: 'site', 34: 'other site' },
  forms: { tkpt: 'form', tkptmj: 'form' },
  newHomes: { tkptmj: 'new home' },
  apps: { 166666: 'app' },
  names: { 题海舟题库: 'name' },
}

// In the second row `appPtNew` is set, but `newHomes` has no `tkpt`, so that layer stays undefined
// and only site and form remain.
it.each([
  [{ siteId: 34, appPtType: 'stpt' }, ['other site']],
  [{ siteId: 1, appPtType: 'tkpt', appPtNew: true }, ['site', 'form']],
  [{ siteId: 1, appPtType: 'tkptmj', appPtNew: true, appId: 166666, appName: '题海舟题库' }, ['site', 'form', 'new home', 'app', 'name']],
])('lists the differences of a brand with %j from the general to the particular', (settings, layers) => {
  // The result has five slots, with undefined where nothing matches; the filter drops those and
  // keeps the order.
  expect(differencesOf(DIFFERENCES, settings).filter(Boolean)).toEqual(layers)
})
