import { availableParallelism } from 'node:os'

/** The cores that this process may use: fewer than the machine has when it is pinned. */
export const cores = availableParallelism()

/** Time limits only end a test that hangs. They are generous, and more so where few cores do all the work. */
export const patience = (seconds: number) => seconds * 1000 * (cores < 4 ? 2 : 1)

/** The time zone in which it is this hour now, from 11 to 14: no day, month or year ends there while the tests run. */
export function zoneAt(hour: number) {
  const hoursWest = new Date().getUTCHours() - hour
  return `Etc/GMT${hoursWest < 0 ? hoursWest : `+${hoursWest}`}`
}
