import { eq } from 'drizzle-orm'
import type { Db } from '../../database/connection'
import type { Somebody } from './tables'
import { people } from './tables'

export const personOf = ({ uid }: Somebody, db: Db) => db.select().from(people).where(eq(people.uid, uid)).get()

/** People log in with their names, so others get only the ends: at most the first three and the last four characters. */
export function publicName(userName: string) {
  const shown = Math.min(7, Math.floor(userName.length * 2 / 3))
  const head = Math.floor(shown / 2)
  return userName.slice(0, head) + '*'.repeat(userName.length - shown) + userName.slice(userName.length - shown + head)
}
