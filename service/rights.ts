import { refuse } from './answer'
import { classById } from './catalogue'
import { DAY } from './time'
import type { CountEntry, OrderLine, Person, State } from './state'
import { nextId } from './state'

export interface Right {
  productId: number
  until: number
}

/** What somebody may use follows from what they paid for, and from nothing else. */
export const rightsTo = (kind: OrderLine['kind'], { uid }: Person, state: State): Right[] => state.orders
  .filter(order => order.uid === uid && order.payTime)
  .flatMap(({ lines, payTime = 0 }) => lines
    .filter(line => line.kind === kind)
    .map(({ productId, days }) => ({ productId, until: payTime + days * DAY })))
  .filter(({ until }) => until > Date.now())

/** A bank is bought for a subject or for its whole exam; one's own bank needs no purchase. */
export function ownsBank(classId: number, person: Person, state: State): boolean {
  if (state.ownBanks.some(({ id, uid }) => id === classId && uid === person.uid)) return true

  const { classPath = '' } = classById(classId) ?? {}
  return rightsTo('bank', person, state).some(({ productId }) => classPath.includes(`-${productId}-`))
}

/** What each kind costs, in searches. */
export const searchCosts = { answer: 1, photo: 2, voice: 2 }

/** A cost is taken from the counts that end first. */
export function searchesLeft(person: Person, { searchCounts }: State): number {
  const gifts: { left: number, until: number }[] = []
  for (const { uid, count, addTime, until = Number.MAX_VALUE } of searchCounts) {
    if (uid !== person.uid) continue

    if (count > 0) {
      gifts.push({ left: count, until })
      gifts.sort((one, other) => one.until - other.until)
      continue
    }
    let cost = -count
    for (const gift of gifts.filter(({ until }) => until > addTime)) {
      const taken = Math.min(gift.left, cost)
      gift.left -= taken
      cost -= taken
    }
  }
  return gifts.filter(({ until }) => until > Date.now()).reduce((sum, { left }) => sum + left, 0)
}

type Purpose = Pick<CountEntry, 'remark' | 'questionId' | 'questionTitle' | 'searchKeywords'>

export function spendSearches(count: number, purpose: Purpose, person: Person, state: State) {
  if (searchesLeft(person, state) < count) refuse('401', '搜题次数已用尽')

  state.searchCounts.push({ id: nextId(state), uid: person.uid, count: -count, ...purpose, addTime: Date.now() })
}
