/** For what is asked again and again while only the last reply counts, such as after a change of subject or a logout. */
export function latestOnly() {
  let latest = 0

  return {
    /** Overtakes all that began before. The result tells whether this one has been overtaken in its turn. */
    begin() {
      const own = ++latest
      return () => own !== latest
    },

    /** Nobody waits any more for what is on its way. */
    drop() {
      latest += 1
    },
  }
}
