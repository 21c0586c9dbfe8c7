import { rpxToPx } from '@/shell/system'

/** In rpx: a fifth of the app's width. */
const SWIPE = 150

/** 1 for a swipe to the left (next question), -1 for a swipe to the right, 0 for other moves, such as scrolling. */
export function swipeStep(across: number, down: number, limit: number) {
  if (Math.abs(down) > limit || Math.abs(across) <= limit) return 0
  return across < 0 ? 1 : -1
}

/** Whether the same gesture would select text in a field, or scroll a wide table. */
function usesDrags(target: EventTarget | null) {
  const box = (target as Element).closest('input:enabled, textarea:enabled, .table')
  return !!box && (!box.matches('.table') || box.scrollWidth > box.clientWidth)
}

/** Lets the user swipe with a finger or the mouse. Put the `listeners` on the area. A swipe is longer than `distance`, in rpx. */
export function useSwipe(turn: (step: 1 | -1) => void, distance = SWIPE) {
  let start: PointerEvent | undefined
  let hasTurned = false

  function pointerdown(event: PointerEvent) {
    start = event.isPrimary && !usesDrags(event.target) ? event : undefined
    hasTurned = false
  }

  /** Browsers treat each touch on a table as scrolling, even if the table fits. They cancel the pointer, and later only send `touchend`. */
  function pointercancel({ target }: PointerEvent) {
    if (!(target as Element).closest('.table')) start = undefined
  }

  function end({ clientX, clientY }: PointerEvent | Touch) {
    const step = start && swipeStep(clientX - start.clientX, clientY - start.clientY, rpxToPx(distance))
    start = undefined
    hasTurned = !!step
    if (step) turn(step)
  }

  /** A swipe with the mouse must not choose the option on which it ends. */
  function clickCapture(event: MouseEvent) {
    if (hasTurned) event.stopPropagation()
    hasTurned = false
  }

  const listeners = {
    onPointerdown: pointerdown,
    onPointercancel: pointercancel,
    onPointerup: (event: PointerEvent) => event.pointerType !== 'touch' && end(event),
    onTouchend: ({ changedTouches }: TouchEvent) => end(changedTouches[0]),
    onClickCapture: clickCapture,
  }

  return { listeners, cancel: () => start = undefined }
}
