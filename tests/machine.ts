import { availableParallelism } from 'node:os'

/** The cores that this process may use: fewer than the machine has when it is pinned. */
export const cores = availableParallelism()

/** Time limits only end a test that hangs. They are generous, and more so where few cores do all the work. */
export const patience = (seconds: number) => seconds * 1000 * (cores < 4 ? 2 : 1)
