import { refuse } from './answer'
import { classById } from './catalogue'
import { DAY } from './time'
import type { Order, Person, State } from './state'
import { nextId } from './state'

export interface Right {
  productId: number
  until: number
}

/** What somebody may use follows from what they paid for, and from nothing else. */
export const rightsTo = (kind: Order['kind'], { uid }: Person, state: State): Right[] => state.orders
  .filter(order => order.uid === uid && order.kind === kind && order.payTime)
  .flatMap(({ lines, payTime = 0 }) => lines.map(({ productId, days }) => ({ productId, until: payTime + days * DAY })))
  .filter(({ until }) => until > Date.now())

/** A bank is bought for a subject or for its whole exam; one's own bank needs no purchase. */
export function ownsBank(classId: number, person: Person, state: State): boolean {
  if (state.ownBanks.some(({ id, uid }) => id === classId && uid === person.uid)) return true

  const { classPath = '' } = classById(classId) ?? {}
  return rightsTo('bank', person, state).some(({ productId }) => classPath.includes(`-${productId}-`))
}

export const searchesLeft = ({ uid }: Person, state: State) => state.searchCounts
  .filter(entry => entry.uid === uid)
  .reduce((sum, { count }) => sum + count, 0)

export function spendSearches(count: number, remark: string, questionTitle: string, person: Person, state: State) {
  if (searchesLeft(person, state) < count) refuse('401', '搜题次数已用尽')

  const { uid } = person
  state.searchCounts.push({ id: nextId(state), uid, count: -count, remark, questionTitle, addTime: Date.now() })
}
