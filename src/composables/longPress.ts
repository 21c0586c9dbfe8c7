import type { Directive } from 'vue'

const HELD_FOR = 500
/** In pixels. Smaller movements are ignored, because a resting finger is never quite still. */
const TREMBLE = 10

/** `v-long-press="action"` runs the action when a finger or the mouse rests on the element. */
export const vLongPress: Directive<HTMLElement, () => unknown> = {
  mounted(element, { value: action }) {
    let timer = 0
    let start: PointerEvent | undefined
    const end = () => clearTimeout(timer)

    element.addEventListener('pointerdown', (event) => {
      end()
      start = event
      timer = window.setTimeout(() => element.isConnected && action(), HELD_FOR)
    })
    element.addEventListener('pointermove', ({ clientX, clientY }) => {
      if (start && Math.hypot(clientX - start.clientX, clientY - start.clientY) > TREMBLE) end()
    })
    for (const name of ['pointerup', 'pointercancel', 'pointerleave']) element.addEventListener(name, end)
  },
}
