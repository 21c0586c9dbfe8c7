/*
 * Checks when the list asks for more cells, using a slot that draws as many as `count` says.
 */
import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { h, nextTick, ref } from 'vue'
import uniCell from './uniCell.vue'
import uniList from './uniList.vue'

it('emits `scrolltolower` once near the end, and again when more cells have been added', async () => {
  const count = ref(10)
  const cells = () => Array.from({ length: count.value }, (_, at) => h(uniCell, { key: at }, () => `第 ${at + 1} 行`))
  const list = mount(uniList, { props: { scrollY: true }, slots: { default: cells } })
  // No sizes or positions are set; a bare `scroll` event already counts as near the end.
  await list.trigger('scroll')
  await list.trigger('scroll')
  expect(list.emitted('scrolltolower')).toHaveLength(1)

  count.value = 30
  // The second event needs no further scrolling, only the new cells.
  await nextTick()
  expect(list.emitted('scrolltolower')).toHaveLength(2)
  expect(list.text()).toContain('第 30 行')
})
