import { clamp } from '@/shell/drag'

/** The action that a touch on a video means. */
export type Gesture =
  | { type: 'tap' | 'doubleTap' }
  /** "seeking" while the finger moves, "seek" when it is lifted. */
  | { type: 'seeking' | 'seek', seconds: number }
  | { type: 'brightness' | 'volume', change: number }

/** The video at the time of the touch. The width is in pixels, like all distances here. */
export interface Surface {
  width: number
  position: number
  duration: number
}

const SWIPES_BEYOND = { x: 50, y: 20 }
/** Length in pixels of a swipe through the whole range. */
const WHOLE_WAY = { brightness: 600, volume: 1000 }
/** The number of seconds that a swipe across the whole video seeks. */
const SEEK_SPAN = 60
const DOUBLE_TAP_WITHIN = 300
const LONGEST_TAP = 1000

function seekTarget(dx: number, { width, position, duration }: Surface) {
  const offset = Math.trunc(dx / width * Math.min(duration, SEEK_SPAN))
  return clamp(position + offset, 0, duration)
}

/** Recognises taps and swipes. The first move beyond a threshold decides whether a swipe is horizontal or vertical. */
export function readTouches(surface: () => Surface) {
  let touch: { isLeft: boolean, start: number, axis?: 'x' | 'y', target?: number } = { isLeft: false, start: 0 }
  let lastEnd = -Infinity

  return {
    /** `x` is the distance from the video's left edge. */
    start(x: number, now: number) {
      touch = { isLeft: x < surface().width / 2, start: now }
    },

    /** `dx` and `dy` are the distances from the start of the touch. */
    move(dx: number, dy: number): Gesture[] {
      const { axis, isLeft } = touch
      const gestures: Gesture[] = []
      if (axis !== 'y' && Math.abs(dx) > SWIPES_BEYOND.x) {
        touch = { ...touch, axis: 'x', target: seekTarget(dx, surface()) }
        gestures.push({ type: 'seeking', seconds: touch.target! })
      }
      if (axis !== 'x' && Math.abs(dy) > SWIPES_BEYOND.y) {
        const type = isLeft ? 'brightness' : 'volume'
        touch.axis = 'y'
        gestures.push({ type, change: -dy / WHOLE_WAY[type] })
      }
      return gestures
    },

    end(now: number): Gesture[] {
      const isSecond = now - lastEnd <= DOUBLE_TAP_WITHIN
      lastEnd = now
      if (touch.axis) return touch.target === undefined ? [] : [{ type: 'seek', seconds: touch.target }]
      if (isSecond) return [{ type: 'doubleTap' }]
      return now - touch.start < LONGEST_TAP ? [{ type: 'tap' }] : []
    },
  }
}
