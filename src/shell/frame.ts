/** The frame with all that has changed so far is on the screen: what can wait until then does not hold it up. */
export const frameOut = () => new Promise<void>(resolve => requestAnimationFrame(() => setTimeout(resolve)))
