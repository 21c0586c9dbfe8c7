/*
 * Checks the search history through its mounted component, comparing the keywords on screen with
 * those in storage. Each test fills the history before mounting, then saves, deletes or taps a
 * keyword and looks at the result and the emitted events.
 */
import { mount } from '@vue/test-utils'
import { beforeEach, expect, it } from 'vitest'
import { $view } from '@/utils/comm/core/view'
import { readHistory, storeHistory } from './searchHistory'
import uniSearchLog from './uniSearchLog.vue'

const numbered = (count: number) => Array.from({ length: count }, (_, at) => `第${at + 1}题`)

function open(keywords: string[], isShow = true) {
  storeHistory('ask', keywords)
  const log = mount(uniSearchLog, { props: { cacheType: 'ask', isShow }, global: { mocks: { $view } } })
  const shown = () => log.findAll('.keyword').map(keyword => keyword.text())
  // Each emitted event is a list of arguments, so `flat` leaves just the payloads.
  const counts = () => log.emitted('stateChangeFun')!.flat()
  return { log, shown, counts }
}

// The stored history outlives a mounted component, so keywords would leak into the next test.
beforeEach(() => localStorage.clear())

// White space is removed before duplicates are sought, and the comparison is case-sensitive. With
// ten stored, the new keyword pushes out the tenth.
it.each([
  ['without its white space, as the newest one', ['B'], ' 施工 合同\n', ['施工合同', 'B']],
  ['only once', ['A', 'B', 'C'], 'B', ['B', 'A', 'C']],
  ['in addition to the same word in small letters', ['abc'], 'ABC', ['ABC', 'abc']],
  ['in place of the oldest of ten', numbered(10), '新题', ['新题', ...numbered(9)]],
])('stores a keyword %s', async (_, before, keyword, after) => {
  const { log, shown } = open(before)
  log.vm.searchSave(keyword)
  await log.vm.$nextTick()
  expect(shown()).toEqual(after)
  expect(readHistory('ask')).toEqual(after)
})

it('deletes one keyword or all keywords, and reports how many are left', async () => {
  const { log, shown, counts } = open(['A', 'B', 'C'])
  await log.get('[aria-label="删除 B"]').trigger('click')
  expect(shown()).toEqual(['A', 'C'])

  await log.get('header button').trigger('click')
  expect(readHistory('ask')).toEqual([])
  expect(log.find('section').exists()).toBe(false)
  // The first 3 is reported without any deletion, then one deletion leaves 2 and clearing leaves
  // 0.
  expect(counts()).toEqual([3, 2, 0].map(isSearchLog => ({ isSearchLog })))
})

it('passes a tapped keyword to its page, and does not change the order', async () => {
  const { log, shown } = open(['A', 'B'])
  await log.findAll('.keyword')[1].trigger('click')
  expect(log.emitted('clickSearchKey')).toEqual([[{ content: 'B' }]])
  expect(shown()).toEqual(['A', 'B'])
})

it('also stores keywords while it is hidden', () => {
  const { log } = open([], false)
  log.vm.searchSave('A')
  expect(readHistory('ask')).toEqual(['A'])
  expect(log.find('section').exists()).toBe(false)
})
