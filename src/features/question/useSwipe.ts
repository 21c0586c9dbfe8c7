import { rpxToPx } from '@/shell/system'

/** A fifth of the window's width, in units. */
const SWIPE = 150

/** 1 for a swipe to the left, which leads on; -1 for one to the right; 0 for anything else, such as scrolling. */
export function swipeStep(across: number, down: number, limit: number) {
  if (Math.abs(down) > limit || Math.abs(across) <= limit) return 0
  return across < 0 ? 1 : -1
}

/** A field selects its text, and a wide table scrolls, under the same gesture. */
function usesDrags(target: EventTarget | null) {
  const box = (target as Element).closest('input:enabled, textarea:enabled, .table')
  return !!box && (!box.matches('.table') || box.scrollWidth > box.clientWidth)
}

/** Listeners for an area in which a finger or the mouse turns the page, by moving more than `distance` units. */
export function useSwipe(turn: (step: 1 | -1) => void, distance = SWIPE) {
  let start: PointerEvent | undefined
  let hasTurned = false

  function pointerdown(event: PointerEvent) {
    start = event.isPrimary && !usesDrags(event.target) ? event : undefined
    hasTurned = false
  }

  /** A browser takes each touch on a table to scroll it, even one that fits, and then tells only its end. */
  function pointercancel({ target }: PointerEvent) {
    if (!(target as Element).closest('.table')) start = undefined
  }

  function end({ clientX, clientY }: PointerEvent | Touch) {
    const step = start && swipeStep(clientX - start.clientX, clientY - start.clientY, rpxToPx(distance))
    start = undefined
    hasTurned = !!step
    if (step) turn(step)
  }

  /** A mouse that swipes along an option has not chosen it. */
  function clickCapture(event: MouseEvent) {
    if (hasTurned) event.stopPropagation()
    hasTurned = false
  }

  return {
    onPointerdown: pointerdown,
    onPointercancel: pointercancel,
    onPointerup: (event: PointerEvent) => event.pointerType !== 'touch' && end(event),
    onTouchend: ({ changedTouches }: TouchEvent) => end(changedTouches[0]),
    onClickCapture: clickCapture,
  }
}
