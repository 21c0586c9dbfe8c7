/*
 * Checks the direction of swipes, and whether a swipe survives when the browser cancels its
 * pointer.
 */
import { expect, it, vi } from 'vitest'
import { swipeStep, useSwipe } from './useSwipe'

it.each([
  [-30, 5, 1],
  [30, -5, -1],
  [-15, 0, 0],
  [-30, 25, 0],
])('with a limit of 20, a move of %i to the side and %i down changes the question by %i', (across, down, step) => {
  expect(swipeStep(across, down, 20)).toBe(step)
})

it.each([
  ['a table that fits', 'table', 1],
  ['a text that scrolls', 'words', 0],
])('if the browser has cancelled the pointer on %s ("%s"), changes the question %i times', (_, name, times) => {
  const turn = vi.fn()
  const { onPointerdown, onPointercancel, onTouchend } = useSwipe(turn).listeners
  // The element is not laid out, so its `scrollWidth` does not exceed its `clientWidth`, and the
  // table counts as fitting. The finger then moves 40 - 300 = -260, a swipe to the next question.
  const target = Object.assign(document.createElement('div'), { className: name })
  onPointerdown({ isPrimary: true, target, clientX: 300, clientY: 0 } as unknown as PointerEvent)
  onPointercancel({ target } as unknown as PointerEvent)
  onTouchend({ changedTouches: [{ clientX: 40, clientY: 0 }] } as unknown as TouchEvent)
  expect(turn).toHaveBeenCalledTimes(times)
})
