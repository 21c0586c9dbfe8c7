/** A drag of the sheet. Offsets are pixels below its resting place. */
export interface SheetDrag {
  from: number
  to: number
  ms: number
}

const FAR = 200
/** In pixels per ms. */
const FAST = 0.25

function isFling({ from, to, ms }: SheetDrag) {
  const distance = Math.abs(to - from)
  return distance > FAR || distance / ms > FAST
}

/** Where a released sheet goes. One with a `peek` offset is pushed down to that; one without is thrown off the screen. */
export function restingPlace(drag: SheetDrag, peek?: number): number | 'gone' {
  if (!isFling(drag)) return Math.min(drag.from, peek ?? 0)
  return drag.to < drag.from ? 0 : peek ?? 'gone'
}

/** The mask clears as the sheet goes down. */
export const maskOpacity = (offset: number, height: number) => Math.max(0.1, 0.5 - offset / height)
