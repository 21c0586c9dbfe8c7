/** Resolves when all changes so far are on the screen. Slow work that begins afterwards does not delay them. */
export const frameOut = () => new Promise(resolve => requestAnimationFrame(() => requestAnimationFrame(resolve)))

/** Resolves when the phone has nothing else to do. */
export const idle = () => new Promise<unknown>(done => window.requestIdleCallback?.(done) ?? setTimeout(done, 50))
