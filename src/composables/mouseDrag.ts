/** What a finger can drag, a mouse can too. */
import type { Directive } from 'vue'
import { pointOf } from '@/shell/system'

/** Smaller moves, in pixels, still belong to a click. */
const SLOP = 6

interface Drag {
  move: (event: PointerEvent) => void
  end?: (event: PointerEvent) => void
}

const swallow = (event: Event) => event.stopPropagation()

/** Follows the mouse from its press on the element until it lets go, wherever that is. A drag ends in no click. */
function followMouse(element: HTMLElement, begin: (press: PointerEvent) => Drag) {
  element.addEventListener('pointerdown', (press) => {
    if (press.pointerType !== 'mouse' || press.button !== 0) return

    const { move, end } = begin(press)
    const dragging = new AbortController()
    const { signal } = dragging
    addEventListener('dragstart', event => event.preventDefault(), { signal })
    addEventListener('pointermove', (event) => {
      const isDrag = Math.hypot(event.clientX - press.clientX, event.clientY - press.clientY) > SLOP
      if (isDrag) addEventListener('click', swallow, { capture: true, signal })
      move(event)
    }, { signal })
    addEventListener('pointerup', (event) => {
      end?.(event)
      setTimeout(() => dragging.abort())
    }, { signal })
  })
}

/** For a row that scrolls sideways. */
export const vDragScroll: Directive<HTMLElement> = {
  mounted: row => followMouse(row, (press) => {
    const from = row.scrollLeft + pointOf(press).x
    return { move: event => row.scrollLeft = from - pointOf(event).x }
  }),
}

/** For a control of the kit that listens to touches alone. */
export const vMouseAsFinger: Directive<HTMLElement> = {
  mounted: control => followMouse(control, (press) => {
    const touch = (type: string) => (at: PointerEvent) =>
      press.target?.dispatchEvent(Object.assign(new Event(type, { bubbles: true, cancelable: true }), { touches: [at] }))
    touch('touchstart')(press)
    return { move: touch('touchmove'), end: touch('touchend') }
  }),
}
