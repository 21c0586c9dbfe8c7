import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { notice } from '@/shell/notice'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import { route } from '@/utils/comm/core/route'
import { toSearch } from './photoSearch'

const NOTHING = '抱歉，未识别到内容'

/** The text that the service reads in each crop. A crop that is not listed never gets a reply. */
const texts: Record<string, string | null> = { first: '会计要素', second: '审计证据', blurred: null }

const found = () => $cache.getPageData('Ask.SEARCH_WORDS', true)

beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(route, 'goSearch').mockReturnValue(true)
  vi.spyOn($req, 'uploadBase64').mockResolvedValue('https://a.cn/photo.png')
  vi.spyOn($req, 'getData').mockImplementation(async (_, params) => {
    const { base64Code } = params as unknown as { base64Code: string }
    if (!(base64Code in texts)) await new Promise(() => {})
    return { keyword: texts[base64Code] } as never
  })
})

afterEach(() => vi.useRealTimers())

it('passes on the recognised texts in the order of the crops, with the photo', async () => {
  await toSearch({ data: ['second', 'blurred', 'first'], originalImg: 'whole' }, 4)
  expect(found()).toEqual({ type: 1, txts: ['审计证据', '会计要素'], imageUrl: 'https://a.cn/photo.png' })
  expect(route.goSearch).toHaveBeenCalledWith(4, '审计证据会计要素')
  expect(notice.kind).toBe('none')
})

it.each([
  ['no question was cut out', [], 0],
  ['nothing is legible', ['blurred'], 0],
  ['the service does not answer', ['first', 'lost'], 100_000],
])('shows that nothing was recognised when %s', async (_, data, after) => {
  const search = toSearch({ data }, 1)
  await vi.advanceTimersByTimeAsync(after)
  await search
  expect(notice).toMatchObject({ kind: 'toast', text: NOTHING })
  expect(route.goSearch).not.toHaveBeenCalled()
})

it('ignores a photo when a newer photo is searched', async () => {
  const older = toSearch({ data: ['second'] }, 1)
  await toSearch({ data: ['first'] }, 1)
  await older
  expect(found()).toEqual({ type: 1, txts: ['会计要素'], imageUrl: '' })
})
