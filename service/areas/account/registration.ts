import { randomUUID } from 'node:crypto'
import type { Db } from '../../database/connection'
import { hashPassword, newPassword } from './passwords'
import { changePerson } from './people'
import type { Person } from './tables'
import { people } from './tables'

type Welcome = (person: Person, db: Db) => void

const welcomes: Welcome[] = []

/** What everybody new is told that they have got. */
export const gifts: string[] = []

/** What another area gives to everybody new. */
export function onRegister(welcome: Welcome, gift?: string) {
  welcomes.push(welcome)
  if (gift) gifts.push(gift)
}

export function register(details: Partial<Person>, db: Db): Person {
  const nameless = db.insert(people).values({ ...details, userName: randomUUID() }).returning().get()
  const person = changePerson(nameless, { userName: details.userName ?? `THZ${nameless.uid}` }, db)
  for (const welcome of welcomes) welcome(person, db)
  return person
}

/** For the account of who has none. The password is told once. */
export async function guestPassword() {
  const password = newPassword()
  return { password, hash: await hashPassword(password) }
}
