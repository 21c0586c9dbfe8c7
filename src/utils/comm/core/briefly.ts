/** Time in ms that a page waits for work whose result it does not need. */
const PATIENCE = 2000

/** Resolves when the work has ended, or after two seconds. */
export const briefly = (work: Promise<unknown>) => Promise.race([work, new Promise(resolve => setTimeout(resolve, PATIENCE))])
