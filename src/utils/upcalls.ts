interface Upcalls {
  /** Lets the user log in. */
  startLogin: () => Promise<void>
  /** Opens the page that a protocol code stands for. */
  openProtocol: (code: string) => Promise<void>
}

const notConnected = () => Promise.reject(new Error('connectServices() has not run'))

/** What the user cache and the navigation need of services that stand on them, and that they so cannot import. */
export const upcalls: Upcalls = { startLogin: notConnected, openProtocol: notConnected }
