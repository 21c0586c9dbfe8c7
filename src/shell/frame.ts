/** The frame with all that has changed so far is on the screen: what can wait until then does not hold it up. */
export const frameOut = () => new Promise(resolve => requestAnimationFrame(() => requestAnimationFrame(resolve)))

/** The phone has nothing else to do. */
export const idle = () => new Promise<unknown>(done => window.requestIdleCallback?.(done) ?? setTimeout(done, 50))
