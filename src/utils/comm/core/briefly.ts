/** How long a page waits for what it could do without. */
const PATIENCE = 2000

/** Ends with the work, or after two seconds. */
export const briefly = (work: Promise<unknown>) => Promise.race([work, new Promise(resolve => setTimeout(resolve, PATIENCE))])
