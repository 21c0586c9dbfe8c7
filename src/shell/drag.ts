import { pointOf } from './system'

export interface Drag {
  /** Distance from where the finger touched the screen, in pixels. */
  dx: number
  dy: number
  ms: number
}

interface Follower {
  /** Ignores a drag that begins along the other axis. */
  axis?: 'x' | 'y'
  move: (drag: Drag) => void
  /** Called only after a move. */
  end?: (drag: Drag) => void
}

/** Shorter moves, in pixels, still count as a tap. */
const SLOP = 4

/** Stops the click with which a mouse ends a drag, because the user has not tapped. */
function swallowClick() {
  const swallow = (click: Event) => click.stopPropagation()
  addEventListener('click', swallow, true)
  setTimeout(() => removeEventListener('click', swallow, true))
}

/** Follows a finger or the mouse until it is released, also outside the element. A second finger is ignored. */
export function followDrag(down: PointerEvent, { axis, move, end }: Follower) {
  if (!down.isPrimary || down.button !== 0) return

  const listening = new AbortController()
  let drag: Drag | undefined

  function follow(event: PointerEvent) {
    if (event.pointerId !== down.pointerId) return

    const [from, to] = [pointOf(down), pointOf(event)]
    const [dx, dy] = [to.x - from.x, to.y - from.y]
    if (!drag && Math.hypot(dx, dy) < SLOP) return
    if (!drag && axis === (Math.abs(dx) > Math.abs(dy) ? 'y' : 'x')) return listening.abort()

    drag = { dx, dy, ms: event.timeStamp - down.timeStamp }
    move(drag)
  }

  function letGo({ pointerId, timeStamp }: PointerEvent) {
    if (pointerId !== down.pointerId) return

    listening.abort()
    if (!drag) return

    swallowClick()
    end?.({ ...drag, ms: timeStamp - down.timeStamp })
  }

  const { signal } = listening
  addEventListener('pointermove', follow, { signal })
  addEventListener('pointerup', letGo, { signal })
  addEventListener('pointercancel', letGo, { signal })
}

export const clamp = (value: number, least: number, most: number) => Math.min(most, Math.max(least, value))
