import { expect, it, vi } from 'vitest'
import { appConfigHelper } from '@/utils/bus/comm/appConfigHelper'
import { $cache } from '@/utils/cache/userCache'
import { route } from '@/utils/comm/core/route'
import { openEntry } from './openEntry'

const url = '/sub/my/main/about/about'

it.each([
  ['without a type as a link', { url }, `link ${url}`],
  ['of a marked kind as a link', { url, type: 'stmx' }, `link ${url}`],
  ['of any other type as a protocol', { url, type: 'refund' }, 'protocol refund'],
  ['of the page\'s own type by its action', { url, type: 'SHARE' }, 'own'],
  ['of a mini-program after a question', { url, appid: 'gh_1', isLogin: '0' }, 'question'],
  ['of a mini-program by its type when it wants a login', { url, appid: 'gh_1', isLogin: '1' }, `link ${url}`],
])('opens an entry %s', async (_, entry, expected) => {
  const done: string[] = []
  vi.spyOn($cache, 'isLogin').mockResolvedValue(true)
  vi.spyOn(route, 'toUrl').mockImplementation(link => void done.push(`link ${link}`))
  vi.spyOn(route, 'thirdJumpTip').mockImplementation(async () => !done.push('question'))
  vi.spyOn(appConfigHelper, 'toProtocol').mockImplementation(code => void done.push(`protocol ${code}`))
  await openEntry(entry, { SHARE: () => done.push('own') })
  expect(done).toEqual([expected])
})
