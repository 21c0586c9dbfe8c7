/** What a finger can drag, a mouse can too. */
import type { Directive } from 'vue'
import { followDrag } from '@/shell/drag'

const onMouseDown = (element: HTMLElement, listener: (down: PointerEvent) => void) =>
  element.addEventListener('pointerdown', down => down.pointerType === 'mouse' && listener(down))

/** For a row that scrolls sideways. */
export const vDragScroll: Directive<HTMLElement> = {
  mounted: row => onMouseDown(row, (down) => {
    const from = row.scrollLeft
    followDrag(down, { axis: 'x', move: ({ dx }) => row.scrollLeft = from - dx })
  }),
}

/** For a control of the kit that listens to touches alone. */
export const vMouseAsFinger: Directive<HTMLElement> = {
  mounted: control => onMouseDown(control, (down) => {
    const touch = (type: string, { dx = 0, dy = 0 } = {}) => down.target?.dispatchEvent(Object.assign(
      new Event(type, { bubbles: true, cancelable: true }),
      { touches: [{ clientX: down.clientX + dx, clientY: down.clientY + dy }] },
    ))
    touch('touchstart')
    followDrag(down, { move: drag => touch('touchmove', drag), end: () => touch('touchend') })
  }),
}
