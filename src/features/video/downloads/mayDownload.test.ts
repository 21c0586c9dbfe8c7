import { expect, it, vi } from 'vitest'
import * as network from '@/shell/network'
import { $cache } from '@/utils/cache/userCache'
import { route } from '@/utils/comm/core/route'
import { mayDownload } from './mayDownload'

it.each([
  ['wifi', true, [], true],
  ['4g', false, [/确定要下载吗/], true],
  ['4g', true, [/已关闭/], false],
] as const)('over %s, with mobile downloads ruled out: %s, asks %j and then downloads: %s', async (type, isOff, questions, isAllowed) => {
  vi.spyOn(network, 'networkType').mockResolvedValue(type)
  const toUrl = vi.spyOn(route, 'toUrl').mockReturnValue()
  $cache.setStorageSync('Comm.IS_CLOSE_WIFI_DOWN', isOff)
  const ask = vi.fn().mockResolvedValue('confirm')

  expect(await mayDownload({ ask } as never)).toBe(isAllowed)
  expect(ask.mock.calls).toEqual(questions.map(content => [expect.objectContaining({ content: expect.stringMatching(content) })]))
  expect(toUrl).toHaveBeenCalledTimes(Number(!isAllowed))
})
