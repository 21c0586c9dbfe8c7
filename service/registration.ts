import { hashPassword, newPassword } from './accounts'
import { FIRST_SEARCHES } from './content/people'
import type { Person, State } from './state'
import { nextId } from './state'

export function register(details: Partial<Person>, state: State): Person {
  const uid = nextId(state)
  const person = { uid, userName: `THZ${uid}`, ...details }
  state.people.push(person)
  state.searchCounts.push({ id: nextId(state), uid, count: FIRST_SEARCHES, remark: '注册赠送', addTime: Date.now() })
  return person
}

/** An account for who has none. Its password is told once. */
export function registerGuest(state: State) {
  const password = newPassword()
  return { guest: register({ password: hashPassword(password) }, state), password }
}
