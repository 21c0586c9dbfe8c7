interface Upcalls {
  /** Lets the user log in. */
  startLogin: () => Promise<void>
  /** Opens the page for a protocol code. */
  openProtocol: (code: string) => Promise<void>
  /** Runs after every login, as soon as the phone knows the user's id. */
  afterLogin: () => unknown
}

const notConnected = () => Promise.reject(new Error('connectServices() has not run'))

/** Functions that the user cache and the navigation need, but cannot import, because the modules with these functions import them. */
export const upcalls: Upcalls = { startLogin: notConnected, openProtocol: notConnected, afterLogin: () => {} }
