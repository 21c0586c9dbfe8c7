/** A drag of the sheet. `from` and `to` are distances from the sheet's highest place, in pixels. */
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

/** The offset to which a released sheet moves. A sheet without a `peek` offset can also leave the screen ("gone"). */
export function restingPlace(drag: SheetDrag, peek?: number): number | 'gone' {
  if (!isFling(drag)) return Math.min(drag.from, peek ?? 0)
  return drag.to < drag.from ? 0 : peek ?? 'gone'
}

/** Opacity of the mask behind the sheet, from 0.5 down to 0.1. The mask fades while the user pulls the sheet down. */
export const maskOpacity = (offset: number, height: number) => Math.max(0.1, 0.5 - offset / height)
