/*
 * Checks the search input together with `useHandedWords`, on a mounted page. `open` loads a page
 * with a query, runs both composables in the setup of an empty component, and returns mocks that
 * record the searches and the leaving of the page. Words reach the input through the query,
 * through handed or stored data that is picked up when the page shows, or through direct calls.
 * The history and the notice outlive a page, so they are reset before each case.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { defineComponent } from 'vue'
import { writeClipboard } from '@/shell/clipboard'
import { notice } from '@/shell/notice'
import { PAGE, PageLife } from '@/shell/page'
import { permision } from '@/utils/bus/comm/permision'
import { $cache } from '@/utils/cache/userCache'
import { readHistory } from './searchHistory'
import { handSpokenWords, useHandedWords } from './useHandedWords'
import { useSearchInput } from './useSearchInput'

const TOO_SHORT = '请输入至少6个关键字'

/** Opens a page of search results with this query, and returns its search input. */
function open(query: Record<string, string> = {}) {
  const search = vi.fn()
  const leave = vi.fn()
  // `page.leave()` ends in this mock, so a test can count how often the user leaves.
  const page = new PageLife('/search', query, undefined, leave)
  let input!: ReturnType<typeof useSearchInput>
  page.load()
  mount(defineComponent(() => {
    input = useSearchInput({ atLeast: 6, tooShort: TOO_SHORT }, search)
    useHandedWords(input)
    return () => null
  }), { global: { provide: { [PAGE as symbol]: page } } })
  // Runs the page's show hooks again, as when the user returns from another page.
  const showAgain = () => {
    page.hide()
    page.show()
  }
  return { input, page, search, leave, showAgain }
}

beforeEach(() => {
  localStorage.clear()
  notice.text = ''
})

// "1 2 3 4 5 6" has 11 characters but 6 without spaces, so it passes; the next text has 5. The
// search gets the text as typed, the history gets it without spaces. A rejected text leaves the
// layer open.
it.each([
  ['1 2 3 4 5 6', true],
  [' 1 2 3 4 5 ', false],
  ['', false],
])('counts the characters of "%s" without the spaces', (text, isLongEnough) => {
  const { input, search } = open()
  input.searchFor(text)
  expect(search.mock.calls).toEqual(isLongEnough ? [[{ type: 0, keyword: text }]] : [])
  expect(notice.text).toBe(isLongEnough ? '' : TOO_SHORT)
  expect(readHistory('ask')).toEqual(isLongEnough ? ['123456'] : [])
  expect([input.isOpen.value, input.text.value]).toEqual([!isLongEnough, text])
})

// The layer is closed during this search, and `remember` runs only while it is open. The bare "%"
// would make a second URL decoding throw.
it('searches for the text in the address at once, with the source in the address, and does not add it to the history', () => {
  const { input, search } = open({ key: '100% 的施工合同', source: '2' })
  expect(search).toHaveBeenCalledWith({ type: 2, keyword: '100% 的施工合同' })
  expect(input.isOpen.value).toBe(false)
  expect(readHistory('ask')).toEqual([])
})

it('marks spoken words as spoken only once, and not when the page is opened again', () => {
  handSpokenWords('施工合同有效期')
  const { input, search } = open({ key: '施工合同有效期' })
  expect(search.mock.calls).toEqual([[{ type: 2, keyword: '施工合同有效期' }]])

  // The first search has set the source back to 0, so new text counts as typed.
  input.text.value = '施工合同无效的情形'
  input.search()
  expect(search).toHaveBeenLastCalledWith({ type: 0, keyword: '施工合同无效的情形' })
  expect(open({ key: '施工合同有效期' }).search.mock.calls).toEqual([[{ type: 0, keyword: '施工合同有效期' }]])
})

it('sends the texts of a photo separately until the user changes them', () => {
  const { input, search, showAgain } = open({ source: '1' })
  $cache.setPageData('Ask.SEARCH_WORDS', { type: 1, txts: ['施工合同', '有效期'], imageUrl: '/photo' })
  showAgain()
  expect(search).toHaveBeenLastCalledWith({ type: 1, keywords: ['施工合同', '有效期'], imageUrl: '/photo' })

  // `searchFor` without a source sets it to 0 but keeps the photo. The texts still match, so they
  // stay separate, but the image is no longer sent.
  input.searchFor(input.text.value)
  expect(search).toHaveBeenLastCalledWith({ type: 0, keywords: ['施工合同', '有效期'] })

  // The joined texts of the photo no longer equal the input, so it is sent as one keyword.
  input.text.value += '限'
  input.search()
  expect(search).toHaveBeenLastCalledWith({ type: 0, keyword: '施工合同有效期限' })
})

it.each([
  [true, ['123456', '浮窗里的题目']],
  [false, ['123456']],
])('searches for the text that the floating window has copied, if the user agrees: %s', async (agrees, texts) => {
  document.execCommand = () => true
  vi.spyOn(permision, 'isAuthClipboard').mockResolvedValue(agrees)
  await writeClipboard('浮窗里的题目')
  // This key has exactly 6 characters, so it is searched for at once, before the copied text is
  // read.
  const { search, showAgain } = open({ key: '123456' })
  $cache.setPageData('Ask.GATH_INFO', { gatherType: 1 })
  showAgain()
  await flushPromises()
  expect(search.mock.calls.map(([{ keyword }]) => keyword)).toEqual(texts)
})

it('leaves a page that was opened for typing, but later only closes the layer', () => {
  const { input, page, leave } = open()
  input.cancel()
  expect(leave).toHaveBeenCalledTimes(1)

  // `open` clears `cameToType`, so from here the back key and `cancel` close the layer without
  // leaving.
  input.open()
  expect(page.pressBack('key')).toBe(true)
  input.open()
  input.cancel()
  expect([leave.mock.calls.length, input.isOpen.value]).toEqual([1, false])
  expect(page.pressBack('key')).toBe(false)
})
