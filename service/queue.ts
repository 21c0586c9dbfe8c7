import { refuse } from './http/refusal'

interface Place {
  last: Promise<unknown>
  count: number
}

/** Runs slow tasks, at most `atOnce` of them at a time. The others wait. */
export function openTurns(atOnce: number) {
  const waiting: (() => void)[] = []
  let free = atOnce

  return async function inTurn<Result>(work: () => Promise<Result>): Promise<Result> {
    if (free > 0) free -= 1
    else await new Promise<void>(resolve => waiting.push(resolve))
    try {
      return await work()
    } finally {
      const next = waiting.shift()
      if (next) next()
      else free += 1
    }
  }
}

/**
 * Like `openTurns`, but runs one task of each person at a time, so that nobody waits for all the tasks of
 * another person. When a person has more than `mostOfOne` tasks, new ones are refused.
 */
export function openQueue(atOnce: number, mostOfOne: number) {
  const places = new Map<string, Place>()
  const inTurn = openTurns(atOnce)

  return async <Result>(person: string, work: () => Promise<Result>): Promise<Result> => {
    const place = places.get(person) ?? { last: Promise.resolve(), count: 0 }
    if (place.count >= mostOfOne) refuse('BUSY_ERROR', '您提交得太频繁，请稍后再试')

    places.set(person, place)
    place.count += 1
    const done = place.last.then(() => inTurn(work))
    place.last = done.catch(() => {})
    try {
      return await done
    } finally {
      place.count -= 1
      if (place.count === 0) places.delete(person)
    }
  }
}
