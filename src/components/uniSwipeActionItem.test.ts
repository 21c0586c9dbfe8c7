/*
 * Checks the swipe row by sending pointer events to its strip and reading the inline transform,
 * which is empty while the row is closed. Width and pointer capture are faked.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import uniSwipeActionItem from './uniSwipeActionItem.vue'

const WIDTH = 100
const OPEN = `translateX(-${WIDTH}px)`

enableAutoUnmount(afterEach)

beforeEach(() => {
  vi.useFakeTimers()
  // Every element reports a width of 100, so an open row is moved by exactly that much.
  vi.spyOn(HTMLElement.prototype, 'offsetWidth', 'get').mockReturnValue(WIDTH)
  HTMLElement.prototype.setPointerCapture = vi.fn()
})
afterEach(() => vi.useRealTimers())

function draw(props = {}) {
  const row = mount(uniSwipeActionItem, { props: { options: [{ text: '删除' }], ...props }, slots: { default: '一行' } })
  const strip = row.find<HTMLElement>('.strip')
  const at = (clientX: number, clientY = 0) => ({ clientX, clientY, isPrimary: true })
  // The pointer goes down at 200 and moves in two steps: −60 passes 170 and ends at 140. The
  // release has no position, so the last move decides.
  const drag = async (dx: number, dy = 0) => {
    await strip.trigger('pointerdown', at(200))
    await strip.trigger('pointermove', at(200 + dx / 2, dy / 2))
    await strip.trigger('pointermove', at(200 + dx, dy))
    await strip.trigger('pointerup')
  }
  return { row, drag, place: () => strip.element.style.transform }
}

// With 100 pixels of buttons, 60 are enough to open the row and 20 are not. In the fourth case the
// finger moves further down than sideways.
it.each([
  ['opens', 'far enough to the left', {}, [-60, 10], OPEN],
  ['stays closed', 'a little', {}, [-20, 0], ''],
  ['stays closed', 'to the right', {}, [60, 0], ''],
  ['stays closed', 'while the page scrolls', {}, [-60, 200], ''],
  ['stays closed', 'when it is disabled', { disabled: true }, [-60, 0], ''],
] as const)('%s when dragged %s', async (_, __, props, [dx, dy], place) => {
  const row = draw(props)
  await row.drag(dx, dy)
  expect(row.place()).toBe(place)
})

// The rows are mounted separately and have no common parent that could close one for the other.
it('closes one row when another opens', async () => {
  const [one, other] = [draw(), draw()]
  await one.drag(-60)
  await other.drag(-60)
  expect([one.place(), other.place()]).toEqual(['', OPEN])
})

it('reports a tap on a button, but not the click that ends a drag', async () => {
  const { row, drag, place } = draw()
  const button = row.find('button')
  await drag(-60)
  await button.trigger('click')
  expect(row.emitted('click')).toBeUndefined()

  // Lets the timers run out, after which a click counts as a tap again. That tap also closes the
  // row.
  vi.runAllTimers()
  await button.trigger('click')
  expect(row.emitted('click')).toHaveLength(1)
  expect(place()).toBe('')
})
