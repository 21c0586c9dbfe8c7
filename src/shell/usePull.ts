import type { Ref } from 'vue'
import { ref } from 'vue'

/** In pixels. The page refreshes when it has been pulled down this far. */
export const PULL = 60
const PULL_AT_MOST = 90
/** Shorter moves, in pixels, still count as a tap. */
const SLACK = 8

type Drag = TouchEvent | MouseEvent

const placeOf = (event: Drag) => 'touches' in event ? event.touches[0] : event

/** Whether a drag that begins here moves the page, and not a pop-up or a list that can scroll back. */
function isOfPage(target: Element | null, box: Element): boolean {
  if (!target || target.scrollTop > 0) return false
  if (target === box) return true
  return getComputedStyle(target).position !== 'fixed' && isOfPage(target.parentElement, box)
}

/** Lets the user pull a page down with a finger or the mouse. Put the `listeners` on the element in which the page scrolls. */
export function usePull(box: Readonly<Ref<HTMLElement | null>>, onPulled: () => void) {
  const pulled = ref(0)
  let from: { clientX: number, clientY: number } | undefined
  /** Whether the user has pulled the page. The click at the end of a drag with the mouse is then ignored. */
  let hasPulled = false

  function start(event: Drag) {
    const { clientX, clientY } = placeOf(event)
    from = isOfPage(event.target as Element, box.value!) ? { clientX, clientY } : undefined
    hasPulled = false
  }

  function move(event: Drag) {
    if (!from) return

    const { clientX, clientY } = placeOf(event)
    const down = clientY - from.clientY
    const aside = Math.abs(clientX - from.clientX)
    if (hasPulled || down > Math.max(SLACK, aside)) {
      hasPulled = true
      pulled.value = Math.min(PULL_AT_MOST, Math.max(0, down / 2))
      getSelection()?.removeAllRanges()
    } else if (aside > SLACK) {
      from = undefined // the drag is for a carousel or a row that scrolls sideways
    }
  }

  function end() {
    if (pulled.value >= PULL) onPulled()
    pulled.value = 0
    from = undefined
    setTimeout(() => hasPulled = false)
  }

  const listeners = {
    onTouchstartPassive: start,
    onTouchmovePassive: move,
    onTouchend: end,
    onTouchcancel: end,
    onMousedown: (event: MouseEvent) => event.button === 0 && start(event),
    onMousemove: move,
    onMouseup: end,
    onMouseleave: end,
    onDragstart: (event: DragEvent) => from && event.preventDefault(),
    onClickCapture: (event: MouseEvent) => hasPulled && event.stopPropagation(),
  }

  return { pulled, listeners }
}
