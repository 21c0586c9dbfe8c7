/** How long a page waits for what it could do without. */
const PATIENCE = 2000

/** Ends with the work, or after two seconds without its result. */
export const briefly = <Result>(work: Promise<Result>): Promise<Result | void> =>
  Promise.race([work, new Promise<void>(resolve => setTimeout(resolve, PATIENCE))])
