/** For each owner, the time until which further calls are ignored. */
const closedUntil = new WeakMap<object, number>()

const everybody = {}

/**
 * Runs the action, then ignores all calls of the same owner for `ms`. Returns whether the action has run.
 * Callers without an `owner` share one.
 */
export function throttle(action: () => void, ms: number, owner: object = everybody): boolean {
  const now = performance.now()
  if (now < (closedUntil.get(owner) ?? 0)) return false

  closedUntil.set(owner, now + ms)
  action()
  return true
}
