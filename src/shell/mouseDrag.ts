/** Lets the mouse drag everything that a finger can drag. */
import type { Directive } from 'vue'
import { followDrag } from './drag'

const onMouseDown = (element: HTMLElement, listener: (down: PointerEvent) => void) =>
  element.addEventListener('pointerdown', down => down.pointerType === 'mouse' && down.button === 0 && listener(down))

// the browser's own drag of a picture or a link would end the app's drag; selected text can still be dragged
addEventListener('dragstart', event => event.target instanceof Element && event.preventDefault())

/** For a row that scrolls sideways. */
export const vDragScroll: Directive<HTMLElement> = {
  mounted: row => onMouseDown(row, (down) => {
    const from = row.scrollLeft
    followDrag(down, { axis: 'x', move: ({ dx }) => row.scrollLeft = from - dx })
  }),
}

/** For controls of the UI kit that react only to touches. */
export const vMouseAsFinger: Directive<HTMLElement> = {
  mounted: control => onMouseDown(control, (down) => {
    const touch = (type: string, ...fingers: { dx: number, dy: number }[]) => down.target?.dispatchEvent(Object.assign(
      new Event(type, { bubbles: true, cancelable: true }),
      { touches: fingers.map(({ dx, dy }) => ({ clientX: down.clientX + dx, clientY: down.clientY + dy })) },
    ))
    touch('touchstart', { dx: 0, dy: 0 })
    followDrag(down, { move: drag => touch('touchmove', drag) })
    addEventListener('pointerup', () => touch('touchend'), { once: true })
  }),
}
