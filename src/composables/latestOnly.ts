/** For repeated requests of which only the last reply counts, such as after a change of subject or a logout. */
export function latestOnly() {
  let latest = 0

  return {
    /** Begins a request and drops all earlier ones. The result tells whether this request has been dropped by a later one. */
    begin() {
      const own = ++latest
      return () => own !== latest
    },

    /** Drops all requests that are under way. */
    drop() {
      latest += 1
    },
  }
}
