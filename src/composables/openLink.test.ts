/*
 * Checks where a menu entry leads, with login always declined and `route.toUrl` recording the
 * target instead of opening it. The page's own cases also report through `toUrl`, so one
 * expectation covers every row.
 */
import { expect, it, vi } from 'vitest'
import { $cache } from '@/utils/cache/userCache'
import { route } from '@/utils/comm/core/route'
import { openLink } from './openLink'

const PAGE = '/sub/my/main/myOrder/myOrder'

it.each([
  ['the address of the entry', { url: PAGE, type: 'nomal' }, PAGE],
  ['the page that the type names', { url: '', type: 'KEFU' }, 'KEFU'],
  ['nothing when a needed login is missing', { url: PAGE, isLogin: '1' }, undefined],
  ['the case for the type', { url: PAGE, type: 'tiku' }, 'own type'],
  ['the case for the icon', { url: PAGE, type: 'tiku', icon: 'gmtk' }, 'own icon'],
])('opens %s', async (_, entry, opened) => {
  const toUrl = vi.spyOn(route, 'toUrl').mockReturnValue()
  vi.spyOn($cache, 'isLogin').mockResolvedValue(false)
  await openLink(entry, { tiku: () => route.toUrl('own type'), gmtk: () => route.toUrl('own icon') })
  // No target means that there must be no call at all. In the last row both cases match, and the
  // icon wins over the type.
  expect(toUrl.mock.calls.flat()).toEqual(opened ? [opened] : [])
})
