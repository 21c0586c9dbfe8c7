/** The entry that stands for all subjects, and so is never ticked beside another. */
const ALL = 0

/** All subjects where they are offered as one, else the user's own, else the first. */
export function firstTicks(offered: number[], ownId?: number): number[] {
  const first = [ALL, ownId, offered[0]].find(id => id !== undefined && offered.includes(id))
  return first === undefined ? [] : [first]
}

/** The ticks after a tap on an entry. The last one stays. */
export function toggleSubject(ticked: number[], id: number): number[] {
  if (ticked.includes(id)) return ticked.length > 1 ? ticked.filter(other => other !== id) : ticked
  return id === ALL ? [ALL] : [...ticked.filter(other => other !== ALL), id]
}
