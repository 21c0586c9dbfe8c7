import { availableParallelism } from 'node:os'

/** Number of cores that this process may use. The machine may have more. */
export const cores = availableParallelism()

/** A time limit in ms, doubled on machines with few cores. It is generous, because it only has to end tests that hang. */
export const patience = (seconds: number) => seconds * 1000 * (cores < 4 ? 2 : 1)

/** A time zone in which it is now this hour. With an hour from 11 to 14, no new day begins while the tests run. */
export function zoneAt(hour: number) {
  const hoursWest = new Date().getUTCHours() - hour
  return `Etc/GMT${hoursWest < 0 ? hoursWest : `+${hoursWest}`}`
}
