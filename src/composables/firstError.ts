import { layer } from '@/utils/comm/core/layer'

/** Holds a form against its checks, in order: true when one is bad, and its text has told the user. */
export function firstError(checks: [isBad: boolean, text: string][]): boolean {
  const error = checks.find(([isBad]) => isBad)
  if (error) layer.info(error[1])
  return !!error
}
