import { clamp } from '@/shell/drag'

const DECIMALS = 10

/** The highest step of a slider that is not above `value`, without the rounding errors of binary fractions. */
export function snapped(value: number, { min, max, step }: { min: number, max: number, step: number }) {
  const steps = Math.trunc(Number(((clamp(value, min, max) - min) / step).toFixed(DECIMALS)))
  return Number((min + steps * step).toFixed(DECIMALS))
}
