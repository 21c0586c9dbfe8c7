import type { ShallowRef } from 'vue'
import { rpxToPx } from '@/shell/system'
import { $cache } from '@/utils/cache/userCache'

/** So much of the sheet stays in sight however far it is pulled down, in units. */
const LEFT_IN_SIGHT = 130

/** The sheet goes down, the material scrolls on and back, the sheet comes up: each a second, with a rest between. */
const DEMONSTRATION = { duration: 5500 }
const step = (ms: number, shift: number): Keyframe => ({ offset: ms / DEMONSTRATION.duration, translate: `0 ${shift}px`, easing: 'ease' })

type Box = Readonly<ShallowRef<HTMLElement | null>>

/**
 * The sheet with the question, which a finger pulls down to read the case material behind it. A move sets one style
 * on one element and tells nobody, so the sheet follows the finger.
 */
export function useMaterialSheet(sheet: Box, material: Box) {
  let offset = 0
  let grip: { pointerId: number, zero: number, limit: number } | undefined
  let playing: Animation[] = []

  const limitOf = ({ offsetHeight }: HTMLElement) => offsetHeight - rpxToPx(LEFT_IN_SIGHT)

  /** Puts the sheet at rest, or where the user left it. */
  function place(at = offset) {
    playing.forEach(animation => animation.cancel())
    if (sheet.value) sheet.value.style.translate = at ? `0 ${at}px` : ''
  }

  const moveTo = (at: number) => place(offset = at)

  /** For those without a finger to drag with. */
  const toggle = () => moveTo(offset || !sheet.value ? 0 : limitOf(sheet.value))

  /** A second finger ends the drag. */
  function pointerdown({ pointerId, isPrimary, clientY, currentTarget }: PointerEvent) {
    grip = isPrimary ? { pointerId, zero: clientY - offset, limit: limitOf(sheet.value!) } : undefined
    if (grip) (currentTarget as Element).setPointerCapture(pointerId)
  }

  function pointermove({ pointerId, clientY }: PointerEvent) {
    if (grip?.pointerId === pointerId) moveTo(Math.min(grip.limit, Math.max(0, clientY - grip.zero)))
  }

  const release = () => grip = undefined

  /** Shows how it works, once on a phone. */
  function demonstrate() {
    if (!sheet.value || !material.value || $cache.getStorageSync('Exam.TEST_FIRST_MATERIAL')) return

    $cache.setStorageSync('Exam.TEST_FIRST_MATERIAL', 1)
    if (matchMedia('(prefers-reduced-motion: reduce)').matches) return

    const down = limitOf(sheet.value)
    const hidden = Math.max(0, material.value.offsetTop + material.value.offsetHeight - sheet.value.offsetTop - down)
    playing = [
      sheet.value.animate([step(0, 0), step(1000, down), step(4500, down), step(5500, 0)], DEMONSTRATION),
      material.value.animate([step(1500, 0), step(2500, -hidden), step(3000, -hidden), step(4000, 0)], DEMONSTRATION),
    ]
  }

  return { place, moveTo, toggle, demonstrate, drag: { pointerdown, pointermove, pointerup: release, pointercancel: release } }
}
