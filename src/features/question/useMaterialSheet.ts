import type { ShallowRef } from 'vue'
import { clamp } from '@/shell/drag'
import { rpxToPx } from '@/shell/system'

/** Height in rpx that stays visible when the sheet is pulled down. */
const LEFT_IN_SIGHT = 130

interface SheetMove {
  /** The usual place, the place where the user has dragged the sheet, or below the screen. */
  to: 'rest' | 'dragged' | 'away'
  /** Duration in ms. */
  takes: number
  /** The next drag begins at the usual place. */
  forgetsDrag?: boolean
}

/** The states that a page can request. */
const STATES = {
  open: { to: 'rest', takes: 250 },
  keep: { to: 'dragged', takes: 0 },
  expand: { to: 'rest', takes: 200, forgetsDrag: true },
  init: { to: 'away', takes: 0 },
  close: { to: 'away', takes: 300 },
} satisfies Record<string, SheetMove>

export type SheetState = keyof typeof STATES

/** The sheet moves down, the material scrolls forwards and back, and the sheet moves up. Each step takes a second, with pauses. */
const DEMONSTRATION = { duration: 5500 }
const step = (ms: number, shift: number): Keyframe => ({ offset: ms / DEMONSTRATION.duration, translate: `0 ${shift}px`, easing: 'ease' })

type Box = Readonly<ShallowRef<HTMLElement | null>>

/**
 * The sheet with the question, which users pull down to read the case material behind it. A move only sets one style of one
 * element, without rendering anything again, so the sheet follows the finger.
 */
export function useMaterialSheet(sheet: Box, material: Box) {
  let offset = 0
  let grip: { pointerId: number, zero: number, limit: number } | undefined
  let playing: Animation[] = []

  const limitOf = ({ offsetHeight }: HTMLElement) => offsetHeight - rpxToPx(LEFT_IN_SIGHT)

  function request(state: SheetState) {
    const { to, takes, forgetsDrag }: SheetMove = STATES[state]
    if (forgetsDrag) offset = 0

    playing.forEach(animation => animation.cancel())
    if (!sheet.value) return

    sheet.value.style.transition = takes ? `translate ${takes}ms ease` : ''
    sheet.value.style.translate = { rest: '', dragged: offset ? `0 ${offset}px` : '', away: '0 100%' }[to]
  }

  function dragTo(at: number) {
    offset = at
    request('keep')
  }

  /** For keyboard users, who cannot drag the sheet. */
  const toggle = () => offset ? request('expand') : dragTo(limitOf(sheet.value!))

  /** A second finger ends the drag. */
  function pointerdown({ pointerId, isPrimary, clientY, currentTarget }: PointerEvent) {
    grip = isPrimary ? { pointerId, zero: clientY - offset, limit: limitOf(sheet.value!) } : undefined
    if (grip) (currentTarget as Element).setPointerCapture(pointerId)
  }

  function pointermove({ pointerId, clientY }: PointerEvent) {
    if (grip?.pointerId === pointerId) dragTo(clamp(clientY - grip.zero, 0, grip.limit))
  }

  const release = () => grip = undefined

  /** Shows the user how to move the sheet. */
  function demonstrate() {
    if (!sheet.value || !material.value || matchMedia('(prefers-reduced-motion: reduce)').matches) return

    const down = limitOf(sheet.value)
    const hidden = Math.max(0, material.value.offsetTop + material.value.offsetHeight - sheet.value.offsetTop - down)
    playing = [
      sheet.value.animate([step(0, 0), step(1000, down), step(4500, down), step(5500, 0)], DEMONSTRATION),
      material.value.animate([step(1500, 0), step(2500, -hidden), step(3000, -hidden), step(4000, 0)], DEMONSTRATION),
    ]
  }

  return { request, toggle, demonstrate, drag: { pointerdown, pointermove, pointerup: release, pointercancel: release } }
}
