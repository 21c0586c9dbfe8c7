/*
 * Mounts a page with the pull listeners, drags from one of its elements and counts the refreshes.
 */
import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { h, ref } from 'vue'
import { usePull } from './usePull'

// The page moves by half the drag and refreshes from 60 pixels on: 200 down gives 100, capped at
// 90, but 80 gives only 40. At 300 aside and 200 down, the drag is given up as a sideways one.
it.each([
  ['refreshes the page after a drag down', 'row', { x: 0, y: 200 }, 1],
  ['does nothing after a short drag', 'row', { x: 0, y: 80 }, 0],
  ['does nothing after a drag to the side', 'row', { x: 300, y: 200 }, 0],
  ['does nothing after a drag on a list in a sheet', 'sheet-row', { x: 0, y: 200 }, 0],
  ['does nothing after a drag on a list that can scroll back', 'scrolled', { x: 0, y: 200 }, 0],
])('%s', async (_, id, { x, y }, refreshes) => {
  const refresh = vi.fn()
  const box = ref<HTMLElement | null>(null)
  const { listeners } = usePull(box, refresh)
  const page = mount(() => h('div', { ref: box, ...listeners }, [
    h('p', { id: 'row' }),
    h('ul', { id: 'scrolled', scrollTop: 40 }),
    h('div', { style: 'position: fixed' }, h('p', { id: 'sheet-row' })),
  ]))
  const target = page.get(`#${id}`)

  await target.trigger('touchstart', { touches: [{ clientX: 0, clientY: 0 }] })
  await target.trigger('touchmove', { touches: [{ clientX: x, clientY: y }] })
  await target.trigger('touchend')
  expect(refresh).toHaveBeenCalledTimes(refreshes)
})
