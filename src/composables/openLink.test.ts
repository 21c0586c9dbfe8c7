import { expect, it, vi } from 'vitest'
import { $cache } from '@/utils/cache/userCache'
import { route } from '@/utils/comm/core/route'
import { openLink } from './openLink'

const PAGE = '/sub/my/main/myOrder/myOrder'

it.each([
  ['its page', { url: PAGE, type: 'nomal' }, PAGE],
  ['the page of its code', { url: '', type: 'KEFU' }, 'KEFU'],
  ['nothing without login', { url: PAGE, isLogin: '1' }, undefined],
  ['what the page does for its type', { url: PAGE, type: 'tiku' }, 'own type'],
  ['what the page does for its icon', { url: PAGE, type: 'tiku', icon: 'gmtk' }, 'own icon'],
])('opens %s', async (_, entry, opened) => {
  const toUrl = vi.spyOn(route, 'toUrl').mockReturnValue()
  vi.spyOn($cache, 'isLogin').mockResolvedValue(false)
  await openLink(entry, { tiku: () => route.toUrl('own type'), gmtk: () => route.toUrl('own icon') })
  expect(toUrl.mock.calls.flat()).toEqual(opened ? [opened] : [])
})
