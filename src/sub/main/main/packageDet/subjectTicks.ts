/** Id of the entry for all subjects. It is never ticked together with another entry. */
const ALL = 0

/** The ids that are ticked at first: the entry for all subjects, or else the user's subject, or else the first subject. */
export function firstTicks(offered: number[], ownId?: number): number[] {
  const first = [ALL, ownId, offered[0]].find(id => id !== undefined && offered.includes(id))
  return first === undefined ? [] : [first]
}

/** The ticked ids after a tap on an entry. The last tick cannot be removed. */
export function toggleSubject(ticked: number[], id: number): number[] {
  if (ticked.includes(id)) return ticked.length > 1 ? ticked.filter(other => other !== id) : ticked
  return id === ALL ? [ALL] : [...ticked.filter(other => other !== ALL), id]
}
