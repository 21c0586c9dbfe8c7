const numbersOf = (version: string) => version.match(/\d+/g)?.map(Number) ?? []

/** Returns 1 if the first version is newer, and -1 if the second one is. Missing numbers count as 0. */
export function compareVersion(one: string, other: string): 1 | 0 | -1 {
  const ours = numbersOf(one)
  const theirs = numbersOf(other)
  for (let at = 0; at < Math.max(ours.length, theirs.length); at++) {
    const difference = (ours[at] ?? 0) - (theirs[at] ?? 0)
    if (difference) return difference > 0 ? 1 : -1
  }
  return 0
}
