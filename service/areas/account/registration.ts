import { randomUUID } from 'node:crypto'
import type { Db } from '../../database/connection'
import { settings } from '../../settings'
import { hashPassword, newPassword } from './passwords'
import { changePerson } from './people'
import type { Person } from './tables'
import { people } from './tables'

type Welcome = (person: Person, db: Db) => void

const welcomes: Welcome[] = []

/** Names of the gifts that every new user gets, shown after the registration. */
export const gifts: string[] = []

/** Adds a step that another area runs for each new user. `gift` is the text that tells the user about a gift. */
export function onRegister(welcome: Welcome, gift?: string) {
  welcomes.push(welcome)
  if (gift) gifts.push(gift)
}

export function register(details: Partial<Person>, db: Db): Person {
  const nameless = db.insert(people).values({ ...details, userName: randomUUID() }).returning().get()
  const person = changePerson(nameless, { userName: details.userName ?? `${settings.site.userPrefix}${nameless.uid}` }, db)
  for (const welcome of welcomes) welcome(person, db)
  return person
}

/** Makes the password of a guest's account. It is sent to the app only once, and stored as a hash. */
export async function guestPassword() {
  const password = newPassword()
  return { password, hash: await hashPassword(password) }
}
