/*
 * Checks that opening a menu entry ends in the expected outcome and no other. The spies and the
 * page's own action write a word into one list, so comparing it with a one-element array fails
 * both when nothing happens and when two outcomes happen.
 */
import { expect, it, vi } from 'vitest'
import { appConfigHelper } from '@/utils/bus/comm/appConfigHelper'
import { $cache } from '@/utils/cache/userCache'
import { route } from '@/utils/comm/core/route'
import { openEntry } from './openEntry'

const url = '/sub/my/main/about/about'

it.each([
  ['without a type as a link', { url }, `link ${url}`],
  ['whose type means a link as a link', { url, type: 'stmx' }, `link ${url}`],
  ['of any other type as a protocol', { url, type: 'refund' }, 'protocol refund'],
  ['of a type that the page handles by the page\'s action', { url, type: 'SHARE' }, 'own'],
  ['for a mini-program after asking the user', { url, appid: 'gh_1', isLogin: '0' }, 'question'],
  ['for a mini-program by its type, if a login is needed', { url, appid: 'gh_1', isLogin: '1' }, `link ${url}`],
])('opens an entry %s', async (_, entry, expected) => {
  const done: string[] = []
  vi.spyOn($cache, 'isLogin').mockResolvedValue(true)
  vi.spyOn(route, 'toUrl').mockImplementation(link => void done.push(`link ${link}`))
  // `push` returns the new length 1, so the mock resolves to false: the user declines, and
  // `openMiniProgram` stops before it launches anything.
  vi.spyOn(route, 'thirdJumpTip').mockImplementation(async () => !done.push('question'))
  vi.spyOn(appConfigHelper, 'toProtocol').mockImplementation(code => void done.push(`protocol ${code}`))
  // `SHARE` is passed in every row but wins only for an entry of that type, because `actions` are
  // spread after the default handler.
  await openEntry(entry, { SHARE: () => done.push('own') })
  expect(done).toEqual([expected])
})
