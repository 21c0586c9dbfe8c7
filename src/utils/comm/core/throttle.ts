/** Until when the further calls of each owner are dropped. */
const closedUntil = new WeakMap<object, number>()

const everybody = {}

/**
 * Runs the action, unless another of the same owner ran within its `ms` before. Answers whether it ran.
 * Callers that name no owner share one.
 */
export function throttle(action: () => void, ms: number, owner: object = everybody): boolean {
  const now = performance.now()
  if (now < (closedUntil.get(owner) ?? 0)) return false

  closedUntil.set(owner, now + ms)
  action()
  return true
}
