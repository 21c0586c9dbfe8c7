import { clamp } from '@/shell/drag'

const DECIMALS = 10

/** The step of a slider at or below a value, without the tail that binary fractions leave. */
export function snapped(value: number, { min, max, step }: { min: number, max: number, step: number }) {
  const steps = Math.trunc(Number(((clamp(value, min, max) - min) / step).toFixed(DECIMALS)))
  return Number((min + steps * step).toFixed(DECIMALS))
}
