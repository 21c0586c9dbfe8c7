/*
 * Checks how both forms of a promotion link are read and which page each one opens.
 */
import { expect, it } from 'vitest'
import { readLink, targetOf } from './promotionLink'

// A `scene` yields at most five fields, so the sixth part and a separate `jsgf` leave
// `activityFlag` at 0. '1234x' is read as 1234, but 'x' gives NaN.
it.each([
  [{ scene: '13_1234_abcd_0_77', page: '3' }, { pageCode: 13, tclassId: 1234, channel: 'abcd', articleId: 77 }, 'testNurse?helpId=77'],
  [{ scene: '3_1234__55' }, { channel: '', promoterUid: 55, articleId: 0 }, 'paperList?pid=0'],
  [{ scene: '10_1234_0_0_0_1', jsgf: '1' }, { activityFlag: 0 }, 'architectScore?actId=0'],
  [{ page: '10', tid: '1234x', jsgf: '1' }, { tclassId: 1234, channel: '' }, 'architectScore?actId=1'],
  [{ page: '15', tid: 'x' }, { tclassId: Number.NaN }, undefined],
  [{ scene: '%E0%A4%A' }, { tclassId: 0 }, undefined],
])('reads the fields and finds the page of the link %o', (query, fields, page) => {
  const link = readLink(query)
  expect(link).toMatchObject(fields)
  // Only the part after the last slash is compared, so the folders of the pages do not matter
  // here.
  expect(targetOf(link, { hasLevelGame: false })?.split('/').at(-1)).toBe(page)
})
